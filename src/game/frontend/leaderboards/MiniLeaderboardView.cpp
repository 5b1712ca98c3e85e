#include "game/frontend/leaderboards/MiniLeaderboardView.h"

#include "core/collections/ListQueries.h"
#include "core/math/Vec.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/services/social/SocialPlayer.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static int RankedUserIndex(const LeaderboardRows& list) {
  const int index = IndexOfUser(list);
  return index >= 0 && list[index]->Position() >= 1 ? index : -1;
}

static CanvasGroup& GroupOf(LeagueLeaderboardElement& element) {
  return *AddMissingComponent<CanvasGroup>(*element.Owner());
}

// One row is shown below the user, unless the user is last.
std::vector<int> MiniLeaderboardView::RowsInSlots(int userIndex, int rowCount, int displayCount) {
  const int userSlot =
      std::min(userIndex, userIndex == rowCount - 1 ? displayCount - 1 : std::max(displayCount - 2, 1));
  std::vector<int> rows = {0};
  for (int slot = 1; slot < displayCount && userIndex + slot - userSlot < rowCount; ++slot)
    rows.push_back(userIndex + slot - userSlot);
  return rows;
}

float MiniLeaderboardView::RowHeight() const {
  if (const auto* layout = itemPrefab->GetComponent<LayoutElement>())
    for (const float height : {layout->preferredHeight, layout->minHeight})
      if (height > 0) return height;
  return itemPrefab->Area()->Rect().height;
}

Vec2 MiniLeaderboardView::PlaceOf(float slot) const { return {0, -slot * (RowHeight() + rowSpacing)}; }

void MiniLeaderboardView::Setup(const LeaderboardRows& list) {
  const int userIndex = RankedUserIndex(list);
  if (userIndex < 0) return;
  for (const Ref<LeagueLeaderboardElement>& element : std::exchange(spawnedItems, {})) Sleep(*element);
  for (float slot = 0; int index : RowsInSlots(userIndex, static_cast<int>(list.size()), displayCount))
    FindOrCreateElement(list[index]).Area()->SetAnchoredPosition(PlaceOf(slot++));
  ShowUser(list, userIndex);
  SetAllActive(false, std::vector{userRankedUpGO, userRankedDownGO});
}

Task<> MiniLeaderboardView::AnimateChanges(LeaderboardRows list) {
  if (drawnUserIndex < 0) co_return Setup(list);
  const int userIndex = RankedUserIndex(list);
  if (userIndex < 0) co_return;
  const LeagueLeaderboardListData& user = *list[userIndex];
  PlayPositionSound(user);

  const float userSlot =
      static_cast<float>(IndexOf(RowsInSlots(userIndex, static_cast<int>(list.size()), displayCount), userIndex));
  const bool climbs =
      (FindOrCreateElement(list[userIndex]).Area()->AnchoredPosition() - PlaceOf(userSlot)).Length() > 1 &&
      userIndex <= drawnUserIndex;
  const float factor = climbs || rowChangeAni_SpeedMultiForNonUserUp <= 0 ? 1 : rowChangeAni_SpeedMultiForNonUserUp;
  const Pace pace{rowChangeAni_Duration * factor, rowChangeAni_FadeOutDuration * factor};
  const bool hasChanged = MoveRows(list, userIndex, pace);
  ShowUser(list, userIndex);
  if (user.RankedUp || user.RankedDown) {
    SetActiveIfExists(userRankedUpGO, user.RankedUp);
    SetActiveIfExists(userRankedDownGO, user.RankedDown);
  }

  if (hasChanged) co_await Wait(pace.move + rowChangeAni_Delay);
  if (hasChangesAni && !hasChangesAni->IsPlaying()) hasChangesAni->PlayFromStart();
}

bool MiniLeaderboardView::MoveRows(const LeaderboardRows& list, int userIndex, Pace pace) {
  const std::vector<int> rows = RowsInSlots(userIndex, static_cast<int>(list.size()), displayCount);
  const int userSlot = IndexOf(rows, userIndex), fall = userIndex - drawnUserIndex;
  Elements leaving = spawnedItems;
  bool hasChanged = false;
  for (int slot = 0; slot < std::ssize(rows); ++slot) {
    const bool isNew = !TryFindElement(list[rows[slot]]->Player()->Clide);
    LeagueLeaderboardElement& element = FindOrCreateElement(list[rows[slot]]);
    std::erase(leaving, Ref<LeagueLeaderboardElement>(&element));
    const float seconds = isNew && slot == 0 ? pace.fade : pace.move;
    if (isNew) {
      const int before = fall == 0 ? displayCount : slot + fall;
      const int passesUser = before <= userSlot && userSlot < slot;
      element.Area()->SetAnchoredPosition(PlaceOf(slot == 0 ? 0.5f : static_cast<float>(before - passesUser)));
      GroupOf(element).SetAlpha(0);
      FadeTo(GroupOf(element), 1, seconds);
    }
    const Vec2 place = PlaceOf(static_cast<float>(slot));
    hasChanged |= isNew || (element.Area()->AnchoredPosition() - place).Length() > 1;
    AnchoredMoveTo(*element.Area(), place, seconds).Ease(slot == userSlot ? EaseKind::OutQuad : rowChangeAni_Ease);
  }

  for (const Ref<LeagueLeaderboardElement>& element : leaving) {
    const SocialPlayer* player = element->Config()->Player();
    const int index = IndexOf(list, [&](const Ref<LeagueLeaderboardListData>& row) { return row->Player() == player; });
    SendAway(*element, fall != 0 ? index + userSlot - userIndex : index < userIndex ? 1 : displayCount, pace);
  }
  return hasChanged;
}

void MiniLeaderboardView::SendAway(LeagueLeaderboardElement& element, int slot, Pace pace) {
  const Ref<LeagueLeaderboardElement> leaving = &element;
  std::erase(spawnedItems, leaving);
  FadeTo(GroupOf(element), 0, pace.fade);
  Tween move = AnchoredMoveTo(*element.Area(), PlaceOf(static_cast<float>(slot)), pace.move).Ease(rowChangeAni_Ease);
  move.OnComplete().Add({this, [this, leaving] { Sleep(*leaving); }});
}

void MiniLeaderboardView::Sleep(LeagueLeaderboardElement& element) {
  element.Owner()->SetActive(false);
  sleptItems.push_back(&element);
}

LeagueLeaderboardElement* MiniLeaderboardView::TryFindElement(const std::string& clide) const {
  return Find(spawnedItems,
              [&](const Ref<LeagueLeaderboardElement>& each) { return each->Config()->Player()->Clide == clide; })
      .get();
}

LeagueLeaderboardElement& MiniLeaderboardView::FindOrCreateElement(const Ref<LeagueLeaderboardListData>& row) {
  LeagueLeaderboardElement* element = TryFindElement(row->Player()->Clide);
  if (!element) {
    if (sleptItems.empty())
      sleptItems.push_back(engineFactory->InstantiateFromPrefab(itemPrefab, itemPrefab->Placement()->Parent()));
    element = sleptItems.back().get();
    sleptItems.pop_back();
    spawnedItems.push_back(element);
  }
  Tweens::KillAll(element->Area());  // stops a previous animation
  Tweens::KillAll(&GroupOf(*element));
  GroupOf(*element).SetAlpha(1);
  element->Owner()->SetActive(true);
  if (element->Config() == row) element->Refresh();
  else element->SetConfig(row);
  return *element;
}

void MiniLeaderboardView::ShowUser(const LeaderboardRows& list, int userIndex) {
  const LeagueLeaderboardListData& user = *list[userIndex];
  drawnUserIndex = userIndex;
  TryFindElement(user.Player()->Clide)->Placement()->SetAsLastSibling();
  if (userPosTxt && user.Score() >= 1) userPosTxt->SetLocOrdinal(user.Position());
  else if (userPosTxt) userPosTxt->SetLocalisedText("-");
}

void MiniLeaderboardView::PlayPositionSound(const LeagueLeaderboardListData& user) {
  const config::AudioTemplate& sounds = *gameConfig->Audio;
  if (user.RankedUp) noxAudio->PostEvent(sounds.LeaderboardEventPositionImprove());
  else
    noxAudio->PostEvent(
        user.RankedDown ? sounds.LeaderboardEventPositionWorsen() : sounds.LeaderboardEventPositionStaySame());
}

void MiniLeaderboardView::ResetHasChangesState() {
  if (hasChangesAni) hasChangesAni->Rewind();
}

void MiniLeaderboardView::OnDisabled() {
  if (!hasChangesAni || hasChangesAni->IsAtStart()) return;
  hasChangesAni->Skip();
  hasChangesAni->Prepare();
}

}  // namespace lumaro
