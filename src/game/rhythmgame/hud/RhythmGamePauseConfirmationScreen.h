#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/ui/screens/BasicRefreshAddon.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "game/ui/widgets/Face.h"

namespace lumaro {

class SwayText;
class UIButton;

// Asks the player to confirm that a song should be restarted or ended. Call Setup before Enter.
class RhythmGamePauseConfirmationScreen final : public UIAnimationScreen {
 public:
  using ConfirmationType = IRhythmGameScreens::ConfirmationType;
  struct ConfirmationText {
    RhythmGamePauseConfirmationScreen::ConfirmationType ConfirmationType{};
    std::string TextLoc, YesLoc;  // the question, and what the "yes" button does
    lumaro::Sign Sign{};
    using Authored = Fields<void, &ConfirmationText::ConfirmationType, &ConfirmationText::TextLoc,
                            &ConfirmationText::YesLoc, &ConfirmationText::Sign>;
  };

  // The callbacks are called after the screen has closed.
  void Setup(ConfirmationType type, Callback<> yes, Callback<> no);
  std::string AnalayticsTrackingName() const override { return "RhythmGamePauseConfirmationScreen"; }
  BackKey OnBackKey() override;  // the same as the "no" button
  void OnInjected() override;

 private:
  void CloseAnd(const Callback<>& action);

  Ref<SwayText> textLabel;
  Ref<Face> face;  // shows the icon
  std::vector<Ref<BasicRefreshAddon>> addons;
  std::vector<ConfirmationText> confirmationTexts;  // if a type occurs twice, the last entry is used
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
