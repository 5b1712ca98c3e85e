#pragma once

namespace lumaro {

// How this device logs in. These preferences are the same for all environments.
struct LoginPrefs {
  static bool Online();  // true: play with the server
  static void SetOnline(bool online);
  static bool ShowDevLogin();  // show the developers' login before the next login
  static void SetShowDevLogin(bool show);
  static bool ShowPlayerLogin();
  static void SetShowPlayerLogin(bool show);
  static void Reset();
};

// For developers: tells the server in which country the player is.
struct LoginLocationPrefs {
  static std::string BaseLocationOverride();  // empty: the server finds the country from the player's address
  static void SetBaseLocationOverride(const std::string& location);
  static std::string BaseLocationForLogin();  // always empty without developer mode
};

}  // namespace lumaro
