#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/leaderboards/BaseLeagueLeaderboardView.h"
#include "game/frontend/leaderboards/FixedListLeaderboardView.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void BeatmapLeaderboardScreen::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButtons);
  for (const Ref<UIButton>& button : addFriendsButtons)
    ActAtTap(*this, button, {this, &BeatmapLeaderboardScreen::AddFriend});
  ActAtTap(*this, addFriendButton, {this, &BeatmapLeaderboardScreen::AddFriend});
  ActAtTap(*this, playSongButton, {this, &BeatmapLeaderboardScreen::PlaySong});
}

void BeatmapLeaderboardScreen::Setup(BeatmapLeaderboardScreenSetup newSetup, LeaderboardRows entries) {
  setup = std::move(newSetup);
  playerEntries = std::move(entries);
  songInfoElement->Setup(*setup.BeatmapTemplate);
  playSongButton->Owner()->SetActive(bool(setup.OnPlaySong));
  playSongButton->GetComponent<Face>()->SetText(Lang::Tran(setup.PlayButtonLoc));
  addFriendButton->Owner()->SetActive(bool(setup.OnAddFriend));
  states->SetStateActive("NoFriends", playerEntries.size() < 2);
  if (setup.OnAddFriend) ShowAddFriendsButtons(addFriendsButtons, playerEntries.size());
  else SetAllActive(false, addFriendsButtons);
}

Task<> BeatmapLeaderboardScreen::TransitionIn() {
  if (setup.OnScreenTransitionIn) setup.OnScreenTransitionIn();
  screenCanvasGroup->SetAlpha(0);
  co_await leaderboardView->SetupWithRankChangeAnimations(playerEntries);
  // A board that was loaded contains at least the player.
  const bool isUnreachable = playerEntries.empty() && !connection->ServerAnswers();
  unreachable->SetActive(isUnreachable);
  if (isUnreachable) alone->SetActive(false);
  screenCanvasGroup->SetAlpha(1);
  co_await UIDialog::TransitionIn();
  co_await leaderboardView->PlayRankChange();
}

Task<> BeatmapLeaderboardScreen::TransitionOut() {
  if (setup.OnScreenTransitionOut) setup.OnScreenTransitionOut();
  co_await UIDialog::TransitionOut();
  leaderboardView->Clear();
  if (setup.ReturningToMainMenuOnClose)
    triggerDispatcher->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMainMenuActive));
}

void BeatmapLeaderboardScreen::PlaySong() {
  setup.OnPlaySong({this, [this] {
                      setup.ReturningToMainMenuOnClose = false;
                      Close();
                    }});
}

void BeatmapLeaderboardScreen::AddFriend() {
  setup.ReturningToMainMenuOnClose = false;
  Close();
  setup.OnAddFriend();
}

}  // namespace lumaro
