Pod::Spec.new do |s|
  s.name = 'MessagingToken'
  s.version = '1.0.0'
  s.summary = "Exchanges Apple's push token for one of Firebase Cloud Messaging"
  s.author = 'Velmarion'
  s.homepage = 'https://firebase.google.com/docs/cloud-messaging'
  s.source = { git: '' }
  s.platforms = { ios: '16.4' }
  s.swift_version = '5.9'
  s.static_framework = true

  s.dependency 'ExpoModulesCore'
  s.dependency 'FirebaseCore', '~> 12.0'
  s.dependency 'FirebaseMessaging', '~> 12.0'
  # Firebase's Swift parts import it as a module; Expo makes one of each pod that is named here.
  s.dependency 'GoogleUtilities/Environment'

  s.source_files = '*.swift'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
end
