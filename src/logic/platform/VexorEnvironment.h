#pragma once

namespace lumaro::logic {

// Where these rules run. The host sets both before its first context; a phone leaves them as they are.
struct VexorEnvironment {
  static inline Static<bool> isServer;
  static inline Static<bool> isDebug;  // developers may cheat

  static bool IsInClientBuild() { return !*isServer; }
  static bool IsInServerBuild() { return *isServer; }
  static bool IsDebug() { return *isDebug; }
};

}  // namespace lumaro::logic
