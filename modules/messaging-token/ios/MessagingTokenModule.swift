import ExpoModulesCore
import FirebaseCore
import FirebaseMessaging

/// The backend sends its pushes through Firebase, which does not take Apple's token as an address.
public class MessagingTokenModule: Module {
  public func definition() -> ModuleDefinition {
    Name("MessagingToken")

    AsyncFunction("exchange") { (appleToken: String, promise: Promise) in
      let messaging = try configuredMessaging()
      messaging.apnsToken = bytes(ofHex: appleToken)
      messaging.token { token, error in
        if let error { promise.reject(error) } else { promise.resolve(token) }
      }
    }
    .runOnQueue(.main)

    AsyncFunction("discard") { (promise: Promise) in
      let messaging = try configuredMessaging()
      messaging.deleteToken { error in
        if let error { promise.reject(error) } else { promise.resolve() }
      }
    }
    .runOnQueue(.main)
  }
}

private func configuredMessaging() throws -> Messaging {
  if FirebaseApp.app() == nil {
    guard let options = FirebaseOptions.defaultOptions() else {
      throw Exception(name: "NoFirebaseProject", description: "This build has no Firebase project")
    }
    FirebaseApp.configure(options: options)
  }
  return Messaging.messaging()
}

private func bytes(ofHex text: String) -> Data {
  let digits = text.compactMap { $0.hexDigitValue }
  let pairs = stride(from: 1, to: digits.count, by: 2)
  return Data(pairs.map { (last: Int) -> UInt8 in UInt8(digits[last - 1] * 16 + digits[last]) })
}
