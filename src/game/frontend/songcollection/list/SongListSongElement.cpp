#include "game/frontend/songcollection/list/SongListSongElement.h"

#include "engine/ui/RawImage.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/songinfo/LikeButton.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/SongRow.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

static constexpr Color kLit{1, 1, 1, 1}, kUnlit{0.45f, 0.45f, 0.52f, 1};

void SongListSongElement::OnInjected() {
  selectSongButton->AddListener({this, [this] { Tell(SongListAction::Select); }});
  deluxeSongPlayRegularSong->AddListener({this, [this] { Tell(SongListAction::PlayRegularSong); }});
  toggleLikeButton->Liked.Add({this, [this] { Tell(SongListAction::Liked); }});
}

const model::BeatmapTO* SongListSongElement::Held() const {
  const model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(Config().Song);
  return owned ? owned : userBeatmaps->GetDisabledBeatmap(Config().Song);
}

bool SongListSongElement::IsFutureDeluxeWithOwnedStandard() const {
  return std::ranges::count(deluxeBeatmaps->DeluxeBeatmapsUnlockableInFuture(), Config().Song) &&
         userBeatmaps->IsOwned(deluxeBeatmaps->GetCampaignVersion(Config().Song));
}

void SongListSongElement::Refresh() {
  config::BeatmapTemplate* beatmap = Config().Song;
  if (!beatmap) return songInfoElement->Cleanup();
  const model::BeatmapTO* held = Held();
  const bool isChosen = playSongModel->CurrentBeatmapTemplate().get() == beatmap;
  const bool canBeLiked = !held && logic::GetBeatmapType(beatmap) != config::BeatmapVariantType::Promode;
  songInfoElement->Setup(*beatmap);
  row->SetState(!held ? SongRow::State::Locked : isChosen ? SongRow::State::Selected : SongRow::State::Normal);
  row->SetGrade(logic::BeatmapTOExtensions::GetGradeRank(held));
  row->SetNew(
      held && held->PlayedCount == 0 && userRoosters->Contains(logic::UserBeatmaps::GetRoosterQueryFor(*beatmap)));
  toggleLikeButton->SetBeatmap(beatmap);
  toggleLikeButton->Owner()->SetActive(canBeLiked);
  deluxeSongPlayRegularSong->Owner()->SetActive(IsFutureDeluxeWithOwnedStandard());
  ftueElement->SetElementId(Config().ftueElementId);
  SetCurrentPlayingBeatmap(nullptr);
  UpdateFtueHighlights();
}

void SongListSongElement::SetCurrentPlayingBeatmap(const config::BeatmapTemplate* previewed) {
  const bool isHeard = previewed && previewed == Config().Song;
  previewSign->SetActive(isHeard);
  row->Art()->SetTint(isHeard || IsUnlocked() ? kLit : kUnlit);
}

RectTransform* SongListSongElement::HeartSourceLocation() const {
  return As<RectTransform>(toggleLikeButton->Placement());
}

void SongListSongElement::UpdateFtueHighlights() {
  const config::FtueConfig& ftue = *gameConfig->FtueConfig;
  const model::BeatmapTO* held = Held();
  Highlight(*ftueHighlightParent, held && held->PlayedCount == 0, ftue.showSongCollectionElementHighlight(),
            ftue.SongCollectionElementHighlight());
  Highlight(*ftueHeartHighlightParent, !held, ftue.songCollectionWishlistHeartHighlightReq(),
            ftue.songCollectionWishlistHeartHighlight());
}

void SongListSongElement::Highlight(Transform& parent, bool applies, config::RequirementTemplate* requirement,
                                    const Ptr<assets::EngineAsset>& asset) {
  const bool shown = applies && asset && requirement && requirements->IsRequirementsMet(requirement);
  parent.Owner()->SetActive(shown);
  if (shown && highlighted.insert(&parent).second)
    engineFactory->InstantiateFromEngineAsset<SceneObject>(asset, {[](SceneObject*) {}}, &parent);
}

}  // namespace lumaro
