#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperFrontend.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/navigation/SocialTab.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

void BeatmapLeaderboardScreenHelperFrontend::ShowBeatmapFriendLeaderboard(
    const Ptr<BeatmapTemplate>& beatmap, bool returningToMainMenuOnClose) {
  controller->ShowBeatmapFriendLeaderboard(
      {.BeatmapTemplate = beatmap,
       .OnPlaySong = {this, [this, beatmap](const Callback<>& onSuccess) { OnPlaySong(beatmap, onSuccess); }},
       .OnAddFriend = {this, [this] { runner->StartCoroutine(mainMenu->StartSocialFlow(SocialTab::Friends)); }},
       .ReturningToMainMenuOnClose = returningToMainMenuOnClose});
}

void BeatmapLeaderboardScreenHelperFrontend::OnPlaySong(const Ptr<BeatmapTemplate>& beatmap, Callback<> onSuccess) {
  if (beatmap != playSongModel->CurrentBeatmapTemplate())
    playSong->SetSong(beatmap, SongSelectSourceType::SongCollection);
  playSong->TryPlaySong(std::move(onSuccess));
}

}  // namespace lumaro
