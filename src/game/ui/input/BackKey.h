#pragma once

namespace lumaro {

// What became of a press of the phone's back key.
enum class BackKey {
  Done,         // whoever was asked closes: the next press is for what lies behind
  Stays,        // it stays open, and hears the next press, too
  NotMine,      // what lies behind is asked at once
  BackToMain,   // a tab is left for the home screen
  OffersToQuit  // nothing lies behind
};

// Whatever can be opened and answers the key. By default a dialog closes and any other screen stays.
class IBackKeyListener {
 public:
  virtual BackKey OnBackKey() = 0;

 protected:
  ~IBackKeyListener() = default;
};

}  // namespace lumaro
