#include "game/frontend/social/SocialScreenController.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/song/GameSetup.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

Task<> SocialScreenController::ShowCoroutine(MenuTabRequest request) {
  if (!Begin("SocialFlow", "SocialScreenController", /*showsTabs=*/true)) co_return;
  Ref<SocialScreen> loaded = co_await screenManager->GetScreen<SocialScreen>();
  if (!loaded) co_return;
  loaded->SelectState(request.Social);
  co_await Enter(loaded);
}

Task<> SocialScreenController::ShowAgain(MenuTabRequest request) {
  if (Ref<SocialScreen> shown = co_await screenManager->GetScreen<SocialScreen>()) shown->SelectState(request.Social);
}

void SocialScreenController::ToGame(const Ptr<model::FriendBragTO>& brag) {
  playSongScreenController->SetSong(brag->beatmap(), SongSelectSourceType::BragRevenge);
  playSongScreenController->TryPlaySong(
      {this, [brag](logic::GameSetup& setup) { setup.FriendBrag = brag; }}, /*onSuccess=*/{});
}

void SocialScreenController::HideBrag(const model::FriendBragTO& brag) {
  auto audit = New<commands::HideBrag_VexorAudit>(brag.Root());
  audit->bragId = brag.id;
  vexorClient->Execute(audit);
  userSocialFeedData->RemoveBrag(audit->bragId);
}

}  // namespace lumaro
