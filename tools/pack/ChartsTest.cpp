#include "Charts.h"

#include <gtest/gtest.h>

TEST(PackedChart, HasAllKindsOfNotes) {
  PackedChart chart(
      "8 2 tap 0 -\n10 1 hold 2 -\n14 3 flick 0 up star\n16 2 hold 2 right\n20 1 switch 2 - 1:2 2:3\n", "song");
  EXPECT_TRUE(chart.mistakes.empty());
  EXPECT_EQ(chart.Interactions(), Json::parse(R"([
    {"InteractionType": "Tap", "Track": 2, "TapInteractionData": {"InteractionPoint": {"BeatOffset": 8.0, "Lane": 2}}},
    {"InteractionType": "Drag", "Track": 1, "DragInteractionData": {"InteractionPoints": [{"BeatOffset": 10.0, "Lane": 1}, {"BeatOffset": 12.0, "Lane": 1}]}},
    {"InteractionType": "Tap", "Track": 3, "TapInteractionData": {"InteractionPoint": {"BeatOffset": 14.0, "Lane": 3}, "FlickDirection": "Up"}},
    {"InteractionType": "Drag", "Track": 2, "DragInteractionData": {"InteractionPoints": [{"BeatOffset": 16.0, "Lane": 2}, {"BeatOffset": 18.0, "Lane": 2}], "FlickDirection": "Right"}},
    {"InteractionType": "SwitchHold", "Track": 1, "SwitchHoldInteractionData": {"InteractionPoints":
      [{"BeatOffset": 20.0, "Lane": 1}, {"BeatOffset": 21.0, "Lane": 2}, {"BeatOffset": 22.0, "Lane": 3}]}}])"));
  EXPECT_EQ(chart.Stars(), Json::parse(R"([{"BeatIndex": 14.0}])"));
  EXPECT_TRUE(chart.HasLaneChanges());
}

TEST(PackedChart, KnowsWhatAFaultlessRunEarns) {
  PackedChart chart("8 2 tap 0 -\n10 1 hold 2 -\n14 3 flick 0 up\n16 2 hold 2 right\n", "song");
  EXPECT_EQ(chart.MostPoints({.hit = 100, .holdBeat = 10}), 100 + (100 + 20) + 100 + (100 + 10 + 100));
  EXPECT_EQ(chart.MostPoints({.hit = 200, .holdBeat = 30, .milestones = {{3, 2}, {4, 2.5}}}),
            200 + (200 + 60) + 200 + (400 + 30 + 500));
  PackedChart path("8 1 switch 4 - 2:2 4:3\n", "song");
  EXPECT_EQ(path.MostPoints({.hit = 100, .holdBeat = 10, .laneChangeBeat = 7}), 100 + 3 * 7);
  EXPECT_EQ(path.MostPoints({.hit = 100, .laneChangeBeat = 7, .laneChangeStep = 0.5}), 100 + 6 * 7);
}

TEST(PackedChart, IsHarderForExperts) {
  const PackedChart basic("8 2 tap 0 -\n9 1 tap 0 -\n10 3 tap 0 -\n", "hard");
  EXPECT_EQ(PackedChart("8 1 tap 0 -\n8 3 tap 0 -\n10 2 tap 0 -\n", "pro").TooEasyAfter(basic, 120), "");
  EXPECT_EQ(PackedChart("8 1 switch 2 - 1:2 2:3\n11 2 tap 0 -\n", "pro").TooEasyAfter(basic, 120),
            "pro: has fewer notes than hard (2 and 3)");
  EXPECT_EQ(PackedChart("8 1 tap 0 -\n8 3 tap 0 -\n12 2 tap 0 -\n", "pro").TooEasyAfter(basic, 120),
            "pro: has fewer than 2.8 notes in a second");
}

TEST(PackedChart, NeedsNoMoreThanTwoThumbs) {
  const struct {
    const char *why, *text;
    const char* mistake = "";
  } cases[] = {
      {"the thumbs alternate", "8 1 tap 0 -\n8.25 3 tap 0 -\n8.5 1 tap 0 -\n8.75 3 tap 0 -\n"},
      {"a lane again too soon", "8 2 tap 0 -\n8.25 2 tap 0 -\n", "lane 2 in bar 3, on beat 1"},
      {"three at once", "8 1 tap 0 -\n8 2 tap 0 -\n8 3 tap 0 -\n", "lane 3 in bar 3, on beat 1"},
      {"one hand holds", "8 1 hold 2 -\n8.5 2 tap 0 -\n9 3 tap 0 -\n9.5 2 tap 0 -\n"},
      {"both hands hold", "8 1 hold 4 -\n9 3 hold 2 -\n10 2 tap 0 -\n", "lane 2 in bar 3, on beat 3"},
      {"the other hand is too far away", "8 1 hold 2 -\n9 2 tap 0 -\n9.25 3 tap 0 -\n", "lane 3 in bar 3, on beat 2"},
      {"a slide makes way", "8 2 switch 2 - 1:1 2:1\n9.5 2 tap 0 -\n"},
      {"a slide follows the other hand", "8 1 switch 2 - 1:2 2:3\n8.5 3 tap 0 -\n10.5 1 tap 0 -\n"},
      {"the thumbs would cross", "8 3 switch 4 - 2:1 4:1\n8.5 1 tap 0 -\n11 3 tap 0 -\n", "lane 3 in bar 3, on beat 4"},
      {"a flick needs its time", "8 1 tap 0 -\n8 3 flick 0 up\n8.4 2 tap 0 -\n8.45 3 tap 0 -\n",
       "lane 3 in bar 3, on beat 1"},
  };
  for (const auto& each : cases) {
    const std::string mistake = PackedChart(each.text, "pro").TooHardForThumbs(120);
    EXPECT_EQ(mistake, *each.mistake ? std::string("pro: two thumbs cannot play the note in ") + each.mistake : "")
        << each.why;
  }
}

TEST(PackedChart, LastsAsLongAsTheMusic) {
  const PackedChart chart("8 2 tap 0 -\n10 1 hold 2 -\n", "song");
  EXPECT_EQ(chart.EndsTooEarly(8, 120), "");
  EXPECT_EQ(chart.EndsTooEarly(10, 120), "song: its last note ends 4 s before the music");
}

TEST(PackedChart, RefusesWhatCannotBePlayed) {
  const struct {
    const char* text;
    const char* mistake;
  } cases[] = {
      {"8 4 tap 0 -", "song: '8 4 tap 0 -' leaves the three lanes"},
      {"8 2 hop 0 -", "song: '8 2 hop 0 -' is no note"},
      {"8 2 switch 2 -", "song: '8 2 switch 2 -' is no note"},
      {"8 2 hold 4 -\n9 1 tap 0 -", "song: its last note ends before another does"},
      {"", "song: has no notes"},
  };
  for (auto& [text, mistake] : cases) EXPECT_EQ(PackedChart(text, "song").mistakes.front(), mistake);
}
