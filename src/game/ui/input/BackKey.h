#pragma once

namespace lumaro {

// A screen's answer to the phone's back key.
enum class BackKey {
  Done,         // the screen closes
  Stays,        // the screen stays open and gets the next press too
  NotMine,      // the screen does not use the key; the screen behind it is asked
  BackToMain,   // returns from a tab to the home screen
  OffersToQuit  // no screen is left, so the player is asked whether to quit
};

// A screen that can answer the back key. By default, a dialog closes and other screens stay open.
class IBackKeyListener {
 public:
  virtual BackKey OnBackKey() = 0;

 protected:
  ~IBackKeyListener() = default;
};

}  // namespace lumaro
