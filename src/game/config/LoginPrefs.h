#pragma once

namespace lumaro {

// What this device remembers about how to log in, whatever the environment.
struct LoginPrefs {
  static bool Online();  // play with the server, or without one
  static void SetOnline(bool online);
  static bool ShowDevLogin();  // before the next login
  static void SetShowDevLogin(bool show);
  static bool ShowPlayerLogin();
  static void SetShowPlayerLogin(bool show);
  static void Reset();
};

// For developers: the country that the server takes the player to be in.
struct LoginLocationPrefs {
  static std::string BaseLocationOverride();  // empty: where the player's address is
  static void SetBaseLocationOverride(const std::string& location);
  static std::string BaseLocationForLogin();  // players' games always send none
};

}  // namespace lumaro
