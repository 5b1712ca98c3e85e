#pragma once

namespace lumaro {

class GameCanvas;
class InteractionLocker;
class PostTransitionPopups;

// Knows whether the player is free. What arrives from outside, such as a purchase, or the end of an event, waits for
// that. So it neither covers nor closes what the player is doing.
//   co_await freeMoment->Wait();   // the player can be on another page now
class FreeMoment final : public Object {
 public:
  // False while a dialog, the settings or the song list are open, while rewards are presented, and while input is
  // locked.
  bool IsNow() const;
  Task<> Wait();
  // Less than that: false only while a dialog is open or rewards are presented. The open page can then play its music
  // and start its tutorials.
  bool IsPageQuiet() const;
  bool IsSongListOpen() const { return isSongListOpen; }
  void OnInjected() override;

 private:
  Inject<EventBus> eventBus;
  Inject<GameCanvas> gameCanvas;
  Inject<InteractionLocker> interactionLocker;
  Inject<PostTransitionPopups> popups;
  bool isSongListOpen = false;
};

}  // namespace lumaro
