#pragma once

namespace lumaro::logic {

// Describes where the rules run. A server sets both values before its first context. A phone keeps the defaults.
struct VexorEnvironment {
  static inline Static<bool> isServer;
  static inline Static<bool> isDebug;  // allows cheats for developers

  static bool IsInClientBuild() { return !*isServer; }
  static bool IsInServerBuild() { return *isServer; }
  static bool IsDebug() { return *isDebug; }
};

}  // namespace lumaro::logic
