/*
 * Fills one row from its data; the references that its prefab has decide whether it acts as a
 * divider or as a song. A tap goes to the list, which records the new song and refreshes the rows,
 * so the highlight comes back through Refresh.
 */
#include "game/frontend/rewards/cases/CaseSongInfoListElement.h"

#include "game/assets/streaming/SongAssetLoader.h"
#include "game/frontend/rewards/cases/CaseSongInfoList.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "model/config/beatmaps.h"

namespace lumaro {

bool CaseSongInfoListRowData::operator==(const CaseSongInfoListRowData& other) const {
  const auto stars = [](const CaseSongInfoListRowData& data) {
    // The -1 keeps a row without a divider apart from a divider at 0 stars.
    return data.UnlocksAtDivider ? data.UnlocksAtDivider->StarsRequired : -1;
  };
  return Song == other.Song && IsLocked == other.IsLocked && stars(*this) == stars(other);
}

void CaseSongInfoListElement::OnInjected() {
  // The listener is added once but reads Config at each tap, so a row that was given other data
  // plays its present song.
  if (previewButton)
    previewButton->AddListener({this, [this] { Config().Provider->SongPreviewClicked(Config().Song.get()); }});
}

void CaseSongInfoListElement::Refresh() {
  if (unlockDetails) return unlockDetails->Setup(Config().UnlocksAtDivider);
  const Ptr<config::BeatmapTemplate>& beatmap = Config().Song;
  if (!beatmap) return songInfo->Cleanup();
  songInfo->Setup(*beatmap);
  const bool isPlaying = Config().Provider->GetCurrentBeatmapPlaying() == beatmap.get();
  // Playing wins over locked: a locked song that plays looks selected.
  row->SetState(isPlaying           ? SongRow::State::Selected
                : Config().IsLocked ? SongRow::State::Locked
                                    : SongRow::State::Normal);
  playingMark->SetActive(isPlaying);
  if (featureFlags->CasesSongInfoScreenAutoDownloads())
    songAssetLoader->RequestSongAudioDownloadUpdates(
        beatmap->Song(), nullptr, /*activateDownload=*/true, /*notifyImmediately=*/false);
}

}  // namespace lumaro
