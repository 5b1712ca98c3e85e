#include "game/rhythmgame/hud/RhythmGamePauseConfirmationScreen.h"

#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void RhythmGamePauseConfirmationScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  ActAtTap(*this, yesButton, {this, [this] { CloseAnd(onYes); }});
  ActAtTap(*this, noButton, {this, [this] { CloseAnd(onNo); }});
}

void RhythmGamePauseConfirmationScreen::Setup(ConfirmationType type, Callback<> yes, Callback<> no) {
  onYes = std::move(yes);
  onNo = std::move(no);
  textLabel->ClearLoc();
  for (const ConfirmationText& text : confirmationTexts) {
    if (text.ConfirmationType != type) continue;
    textLabel->SetLoc(text.TextLoc);
    yesButton->GetComponent<Face>()->SetText(Lang::Tran(text.YesLoc));
    face->SetSign(text.Sign);
  }
  BasicRefreshAddon::RefreshAll(addons);
}

BackKey RhythmGamePauseConfirmationScreen::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  CloseAnd(onNo);
  return BackKey::Done;
}

void RhythmGamePauseConfirmationScreen::CloseAnd(const Callback<>& action) {
  Close({this, [action] {
           if (action) action();
         }});
}

}  // namespace lumaro
