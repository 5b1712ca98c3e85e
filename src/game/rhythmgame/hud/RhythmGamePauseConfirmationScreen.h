#pragma once
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class SwayText;
class UIButton;

// Asks before a song is restarted or ended. Set it up, then enter it.
class RhythmGamePauseConfirmationScreen final : public UIAnimationScreen {
 public:
  using ConfirmationType = IRhythmGameScreens::ConfirmationType;
  struct ConfirmationText {
    RhythmGamePauseConfirmationScreen::ConfirmationType ConfirmationType{};
    std::string TextLoc;
    using Authored = Fields<void, &ConfirmationText::ConfirmationType, &ConfirmationText::TextLoc>;
  };

  void Setup(ConfirmationType type, Callback<> yes, Callback<> no);  // each once the screen has closed
  std::string AnalayticsTrackingName() const override { return "RhythmGamePauseConfirmationScreen"; }
  BackKey OnBackKey() override;  // no
  void OnInjected() override;

 private:
  void CloseAnd(const Callback<>& action);

  Ref<SwayText> textLabel;
  std::vector<ConfirmationText> confirmationTexts;  // of two for one type the later
  Ref<UIButton> yesButton, noButton;
  Callback<> onYes, onNo;

 public:
  using Authored =
      Fields<UIAnimationScreen, &RhythmGamePauseConfirmationScreen::textLabel,
             &RhythmGamePauseConfirmationScreen::confirmationTexts, &RhythmGamePauseConfirmationScreen::yesButton,
             &RhythmGamePauseConfirmationScreen::noButton>;
};

}  // namespace lumaro
