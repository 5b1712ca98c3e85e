#include "game/rhythmgame/play/WholeSongForTests.h"

namespace lumaro {

TEST_F(WholeSongForTests, APerfectSongFromItsStartToItsResult) {
  Notes().AddTap(2, 8).AddHold(1, 10, 12).AddFlick(3, 14, FlickDirection::Up).AddTap(1, 16).AddTap(3, 16);
  StartSong();
  finger->PlaySong({});
  PlayUntil(10);
  EXPECT_EQ(story->Told(), "APLUS APLUS APLUS APLUS APLUS over ");
  EXPECT_EQ(Score(), "720 points, streak 5");
  EXPECT_EQ(story->result->ResultType, SongResultType::TotallyComplete);
}

TEST_F(WholeSongForTests, ATapIsJudgedByItsDistanceFromThePerfectMoment) {
  const double offsets[] = {-0.14, -0.1, -0.06, -0.03, 0, 0.03, 0.06, 0.1, 0.14, 0.3};
  auto& notes = Notes();
  for (int i = 0; i < 10; ++i) notes.AddTap(2, 4.f + 2 * i);
  StartSong();
  for (int i = 0; i < 10; ++i) finger->Tap(2 + i + offsets[i], 2);
  PlayUntil(13);
  EXPECT_EQ(story->Told(), "C B A APLUS APLUS APLUS A B C hit-nothing over ");
  EXPECT_EQ(Score(), "1015 points, streak 0");
}

// Fingers are never exact. Whoever plays like this gets the same points on every device.
TEST_F(WholeSongForTests, TheFrameRateDecidesNothing) {
  constexpr int kBars = 8;
  auto& notes = Notes();
  for (int bar = 1; bar <= kBars; ++bar) {
    float beat = 8.f * static_cast<float>(bar);
    notes.AddTap(1, beat).AddTap(3, beat).AddHold(2, beat + 1, beat + 3).AddFlick(1, beat + 4, FlickDirection::Left).AddHoldFlick(3, beat + 5, beat + 6, FlickDirection::Up)
        .AddSwitchHold({{1, beat + 6.5f}, {2, beat + 7}, {2, beat + 7.5f}});
  }
  StartSong();
  finger->PlaySong({.scatter = 0.13});
  std::string first;
  for (const std::vector<float>& frames : {std::vector{1 / 120.f}, {1 / 60.f}, {1 / 30.f}, {0.008f, 0.05f, 0.016f, 0.12f, 0.033f}}) {
    if (!first.empty()) PlayAgain();
    PlayUntil(4 * kBars + 6, frames);
    std::string told = story->Told() + Score();
    if (first.empty()) first = told;
    EXPECT_EQ(told, first) << 1 / frames[0] << " frames a second";
  }
}

}  // namespace lumaro
