#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro {

class BeatmapLeaderboardScreenController;
class MainMenuController;
class PlaySongScreenController;
class PlaySongScreenModel;

// Opens a song's board from the menus: its buttons play the song and lead to the friends.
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
