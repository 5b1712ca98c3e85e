// How soon the shipped game gives its songs. To see the days, or to try other players:
//   ./test logic/testing -- --gtest_filter='Months.*' --gtest_shuffle
#include "core/logging/Logger.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/testing/NearServer.h"
#include "logic/testing/PlayersForTests.h"
#include "logic/testing/ShippedGame.h"
#include "logic/testing/SteadyPlayer.h"

namespace lumaro::logic {

namespace {

class Months : public testing::Test {
 protected:
  void PlayDay(int songs, double skill) {
    server->Flush();
    client = server->Connect(game);
    SteadyPlayer player(*client, random, skill);
    if (songsByDay.empty()) client->Execute(player.AnswerTheFirstQuestion());
    const DateTime tomorrow = clock->Now() + TimeSpan::FromHours(24);
    const std::vector<std::string> before = Songs();
    for (int song = 0; song < songs; ++song) {
      auto start = player.StartSong();
      client->Execute(start);
      Wait(105);
      client->Execute(player.EndSong(*start));
      for (int pause = 0; pause < 3; ++pause) {
        Wait(20);
        if (auto contest = player.NextContest()) client->Request(contest);
        while (auto next = player.TakeNext()) {
          const std::size_t songsBefore = Songs().size();
          client->Execute(next);
          if (As<commands::OpenCampaignGachaBox_VexorAudit>(next.get()))
            songsOfBoxes.push_back(int(Songs().size() - songsBefore));
          ASSERT_EQ(server->failures, std::vector<int>()) << next->Type().ShortName();
        }
      }
    }
    songsByDay.push_back(Songs());
    std::erase_if(songsByDay.back(), [&](const std::string& song) { return Contains(before, song); });
    clock->SetNow(tomorrow);
    FreeReleased();
  }
  void Wait(int seconds) {
    clock->Add(TimeSpan::FromMilliseconds(seconds * 1'000));
    client->Context().Time().SetExecutionTimestamp(clock->Now());
  }
  std::vector<std::string> Songs() {
    std::vector<std::string> labels;
    for (const auto* song :
         client->Context().DiContainer()->Resolve<CampaignSongsSystem>()->GetOwnedBeatmapsInUserCampaign())
      labels.push_back(song->idLabel);
    return labels;
  }
  std::string Days() {
    std::string text;
    for (std::size_t day = 0; day < songsByDay.size(); ++day) {
      text += Concat("\nday ", day + 1, ":");
      for (const std::string& song : songsByDay[day]) text += " " + song;
    }
    return text;
  }

  std::mt19937 random = DrawForPlayers();
  Ref<FixedClock> clock =
      New<FixedClock>(DateTime::FromUnixMilliseconds(1'798'000'000'000 + std::int64_t(random() % 2'419'200) * 1'000));
  Ref<ShippedGame> game = New<ShippedGame>(clock);
  Ref<NearServer<ShippedGame>> server = New<NearServer<ShippedGame>>(New<ShippedGame>(clock));
  Ref<VexorLegacyClient> client;
  std::vector<std::vector<std::string>> songsByDay;  // those that the player won on each day
  std::vector<int> songsOfBoxes;                     // the number of songs in each box of the slots
};

TEST_F(Months, EachOfTheFirstThreeBoxesBringsASong) {
  PlayDay(/*songs=*/22, /*skill=*/0.4);
  ASSERT_GE(songsOfBoxes.size(), 3u);
  for (int box = 0; box < 3; ++box) EXPECT_EQ(songsOfBoxes[box], 1) << box;
}

TEST_F(Months, AnHourADayBringsASongOnEachOfTheFirstDaysAndStillOneInTheThirdWeek) {
  for (int day = 0; day < 21; ++day) ASSERT_NO_FATAL_FAILURE(PlayDay(/*songs=*/22, /*skill=*/0.4));
  for (int day = 0; day < 3; ++day) EXPECT_FALSE(songsByDay[day].empty()) << Days();
  EXPECT_TRUE(std::any_of(songsByDay.begin() + 14, songsByDay.end(), [](auto& songs) { return !songs.empty(); }))
      << Days();
  Logger::Log(Days());
}

}  // namespace

}  // namespace lumaro::logic
