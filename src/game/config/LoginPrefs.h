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

}  // namespace lumaro
