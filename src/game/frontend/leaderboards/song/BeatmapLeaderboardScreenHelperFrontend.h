#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;
class MainMenuController;
class PlaySongScreenController;
class PlaySongScreenModel;

// Opens the leaderboard of a song from the menus. Its buttons start the song and open the friends tab.
class BeatmapLeaderboardScreenHelperFrontend final : public Object {
 public:
  void ShowBeatmapFriendLeaderboard(const Ptr<BeatmapTemplate>& beatmap, bool returningToMainMenuOnClose);

 private:
  void OnPlaySong(const Ptr<BeatmapTemplate>& beatmap, Callback<> onSuccess);

  Inject<BeatmapLeaderboardScreenController> controller;
  Inject<ICoroutineRunner> runner;
  Inject<MainMenuController> mainMenu;
  Inject<PlaySongScreenController> playSong;
  Inject<PlaySongScreenModel> playSongModel;
};

}  // namespace lumaro
