#pragma once
#include "game/rhythmgame/play/IRhythmGameHUD.h"
#include "game/ui/screens/BasicRefreshAddon.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "game/ui/theme/Face.h"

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
    lumaro::Sign Sign{};
    using Authored =
        Fields<void, &ConfirmationText::ConfirmationType, &ConfirmationText::TextLoc, &ConfirmationText::Sign>;
  };

  void Setup(ConfirmationType type, Callback<> yes, Callback<> no);  // each once the screen has closed
  std::string AnalayticsTrackingName() const override { return "RhythmGamePauseConfirmationScreen"; }
  BackKey OnBackKey() override;  // no
  void OnInjected() override;

 private:
  void CloseAnd(const Callback<>& action);

  Ref<SwayText> textLabel;
  Ref<Face> face;  // shows the sign
  std::vector<Ref<BasicRefreshAddon>> addons;
  std::vector<ConfirmationText> confirmationTexts;  // of two for one type the later
  Ref<UIButton> yesButton, noButton;
  Callback<> onYes, onNo;

 public:
  using Authored =
      Fields<UIAnimationScreen, &RhythmGamePauseConfirmationScreen::textLabel,
             &RhythmGamePauseConfirmationScreen::confirmationTexts, &RhythmGamePauseConfirmationScreen::yesButton,
             &RhythmGamePauseConfirmationScreen::noButton, &RhythmGamePauseConfirmationScreen::face,
             &RhythmGamePauseConfirmationScreen::addons>;
};

}  // namespace lumaro
