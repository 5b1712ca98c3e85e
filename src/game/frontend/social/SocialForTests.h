#pragma once
#include "game/robot/GameForTests.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "model/vantor.commands.h"
#include "model/vantor.model.h"

namespace lumaro {

// The whole game, with friends of the test's own in place of the made-up ones.
class SocialTest : public GameTest {
 protected:
  // Takes the place of the server for one kind of call.
  template <class TEvent> void Answer(std::function<void(const TEvent&)> answer) {
    auto& signal = Ask<Signal<TEvent>>();
    signal.RemoveAll();
    signal.Add({&signal, [answer](const TEvent& event) { answer(event); }});
  }

  SocialPlayer& Player(const std::string& name) {
    Ptr<model::PlayerTO> record = Ask<SocialPlayers>().CreateMockPlayer(name);
    record->name = name;
    record->nameUid = 7;
    return Ask<SocialPlayers>().UpdateOrCreatePlayer(record);
  }

  void FriendsHaveScored(const std::vector<std::pair<std::string, int>>& scores) {
    auto board = New<commands::Leaderboard_Resp>();
    for (const auto& [name, score] : scores) {
      auto entry = New<model::ClideAndScoreTO>();
      entry->player = Player(name).Clide;
      entry->score = score;
      board->results.Add(entry);
    }
    Answer<GetLeaderboardEvent>([board](const GetLeaderboardEvent& event) { event.ResultCallback(board); });
    Ask<PlaySongScreenController>().SetSong(Song(), SongSelectSourceType::SongCollection);
  }

  Ptr<BeatmapTemplate> Song() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate(); }
};

}  // namespace lumaro
