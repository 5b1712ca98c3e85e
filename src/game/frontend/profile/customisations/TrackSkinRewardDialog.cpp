#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/profile/customisations/TrackSkinGenreElement.h"
#include "game/frontend/profile/customisations/TrackSkinName.h"
#include "game/frontend/profile/customisations/TrackSkinPicture.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

void TrackSkinRewardDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  ActAtTap(*this, viewSkinButton, {this, &TrackSkinRewardDialog::ViewSkin});
}

void TrackSkinRewardDialog::Setup(const Ptr<LiveOpsTrackSkinTemplate>& skin, Callback<> whenClosed) {
  unlockedTrackSkin = skin;
  onComplete = std::move(whenClosed);
  genre = GetSafe(skin->genreLimits(), 0);
  trackSkinElement->Setup(*skin);
  genreBadge->Setup(genre);
  skinNameText->SetLocalisedText(TrackSkinName(skin->name));
  skinGenreText->Owner()->SetActive(bool(genre));
  if (genre)
    skinGenreText->SetLoc(
        SwayLang::GetTranslator("trackskin-preview-genre-nocolour")
            .Bind("colour", genre->colour)
            .Bind("genre", genre->displayStringLoc()));
}

void TrackSkinRewardDialog::ViewSkin() {
  TrackSkinPreviewDialog::Open(
      *screenManager, unlockedTrackSkin, genre, {this, [this] { Close(); }},
      TrackSkinPreviewDialog::PreviewSource::rewardFlow);
}

Task<> TrackSkinRewardDialog::TransitionIn() {
  TellTutorials(/*isShown=*/true);
  return UIDialog::TransitionIn();
}

Task<> TrackSkinRewardDialog::TransitionOut() {
  TellTutorials(/*isShown=*/false);
  co_await UIDialog::TransitionOut();
  if (onComplete) std::exchange(onComplete, {})();
}

void TrackSkinRewardDialog::TellTutorials(bool isShown) {
  if (!gameConfig->FtueConfig->trackSkinRewardDialogActiveFlag()) return;
  auto audit = New<commands::SetFtueFlag_VexorAudit>(gameConfig->Root());
  audit->set_Flag(gameConfig->FtueConfig->trackSkinRewardDialogActiveFlag());
  audit->Value = isShown;
  vexorClient->Execute(audit);
}

}  // namespace lumaro
