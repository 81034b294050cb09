package com.velmarion.app

import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import java.util.concurrent.TimeUnit
import okhttp3.ConnectionPool
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.RequestBody
import okio.BufferedSink

/**
 * Makes the client of all requests. It may try a host's next address, and a new connection in place of
 * one that the server has closed, but what an agent sends leaves once: the service would take it for two.
 */
object HttpClientFactory : OkHttpClientFactory {
  override fun createNewNetworkModuleClient(): OkHttpClient =
    // Given no context, the builder sets up no cache.
    OkHttpClientProvider.createClientBuilder()
      .addInterceptor(Interceptor { chain ->
        val request = chain.request()
        val body = request.body?.let(::SentOnce)
        chain.proceed(request.newBuilder().method(request.method, body).build())
      })
      // Servers close one that has rested for five seconds, and a request on it would fail.
      .connectionPool(ConnectionPool(5, 4, TimeUnit.SECONDS))
      .build()
}

private class SentOnce(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
