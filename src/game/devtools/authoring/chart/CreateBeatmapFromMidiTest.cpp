#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"

#include <gtest/gtest.h>

#include <random>

#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/notes.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

class WorkstationText : public testing::Test {
 protected:
  WorkstationText() {
    for (std::uint32_t id : {1, 2}) {
      auto impact = New<config::BeatmapVisualImpactTemplate>(root);
      impact->id = id;
      game->BeatmapVisualImpacts.Add(impact);
    }
    auto hard = New<config::SongDifficulty>(root);
    hard->id = 2;
    songs->SongDifficulties.Add(hard);
    root.Register(*game);
    root.Register(*songs);
    container.Bind<config::GameConfig>().FromInstance(game);
    container.Bind<songconfig::SongConfig>().FromInstance(songs);
    container.Bind<MidiValueConverter>();
    container.Bind<MidiCommandsParser>();
    container.Bind<InteractionsBuilder>();
    container.Bind<GenerateBeatmapSongProperties>();
    container.Bind<CreateBeatmapFromMidi>();
    container.Initialize();
  }
  ~WorkstationText() override { container.Destroy(); }

  BeatmapBuilderData Build(const std::string& text) {
    result = {};
    return container.Resolve<CreateBeatmapFromMidi>()->Create(text, result);
  }
  // Describes each note, such as "Tap 12/1 Left": its kind, the beat and lane of each point, and the direction of a
  // flick. The errors follow.
  std::string NotesOf(const std::vector<std::string>& notes) {
    std::string text = Concat("x;120:4;", notes.size(), ";");
    for (const std::string& note : notes) text += note + ";";
    const BeatmapBuilderData built = Build(text + "0");
    std::string described;
    for (const config::InteractionData& note : built.Interactions->InteractionData) described += Describe(note) + ". ";
    for (const config::BeatmapStar& star : built.Interactions->Stars)
      described += Concat("Star ", star.BeatIndex, ". ");
    for (const auto& beat : built.Interactions->VisualImpacts) {
      described += Concat("Impacts ", beat.BeatIndex, ":");
      for (const auto* impact : beat.Impacts()) described += Concat(" ", impact->id);
      described += ". ";
    }
    return described + result.GetErrors();
  }

  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ptr<songconfig::SongConfig> songs = New<songconfig::SongConfig>(root);
  DiContainer container;
  MidiBuildResult result;

 private:
  static std::string At(const config::InteractionPoint& point) {
    return Concat(" ", point.BeatOffset, "/", point.Lane);
  }
  static std::string Describe(const config::InteractionData& note) {
    std::string text(EnumName(note.InteractionType));
    config::FlickDirection flick{};
    if (note.TapInteractionData) {
      text += At(*note.TapInteractionData->InteractionPoint);
      flick = note.TapInteractionData->FlickDirection;
    }
    if (note.DragInteractionData) {
      for (const auto& point : note.DragInteractionData->InteractionPoints) text += At(point);
      flick = note.DragInteractionData->FlickDirection;
    }
    if (note.SwitchHoldInteractionData) {
      for (const auto& point : note.SwitchHoldInteractionData->InteractionPoints) text += At(point);
      flick = note.SwitchHoldInteractionData->FlickDirection;
    }
    if (flick != config::FlickDirection::None) text += Concat(" ", EnumName(flick));
    if (note.CopySize != config::InteractionDataSizeCopyType::None) text += Concat(" as ", EnumName(note.CopySize));
    return text;
  }
};

TEST_F(WorkstationText, BecomesNotes) {
  const struct {
    std::vector<std::string> notes;
    const char* expected;
    const char* why;
  } cases[] = {
      {{"26:1:1.5:1", "25:2:2.501:1", "24:4:4:1"}, "Tap 1/1. Drag 2/2 2.501/2. Tap 4/3. ", "lanes, taps and holds"},
      {{"26:1:1:15", "26:2:2:74.9", "26:3:3:75", "26:4:6:112"},
       "Tap 1/1 Left. Tap 2/1 Down. Tap 3/1. Drag 4/1 6/1 RightDown. ",
       "flicks"},
      {{"25:3:3:127"}, "Tap 3/2. Star 3. ", "a star"},
      {{"25:3:3:1", "25:3:3:50", "25:3:4:1"}, "Tap 3/2. Drag 3/2 4/2. ", "the same note twice"},
      {{"24:8:8:1", "25:2:2:1"}, "Tap 2/2. Tap 8/3. ", "in the order of the song"},
      {{"26:1:1:90", "25:2:2:90", "24:2:2:1", "24:3:3:102"},
       "SwitchHold 1/1 2/2 3/3 Left. Tap 2/3. ",
       "a hold that changes lanes, and a tap beside it"},
      {{"26:1:1:90", "24:1:1:95", "25:2:2:103", "25:3:3:93"},
       "SwitchHold 1/1 2/2 Right. SwitchHold 1/3 3/2 LeftDown. ",
       "two at once"},
      {{"26:1:3:90", "25:2:2:90", "24:3:3:102"}, "Drag 1/1 3/1. ", "a long start keeps its lane"},
      {{"26:1:1:95", "25:2:2:100"}, "Tap 2/2. ", "a hold without an end of its kind"},
      {{"26:1:1:90", "28:2:2:90", "25:3:3:100"},
       "SwitchHold 1/1 3/2. Note 28 at beat 2 belongs to a hold, but is no lane",
       "a point beside the track"},
      {{"25:1:1:1", "21:1:1:1", "22:7:7:1"},
       "Tap 1/2 as Previous. No matching note at beat 7 for copy type Next",
       "copied sizes"},
      {{"30:4:4:1", "31:4:4:1", "99:4:4:1", "99:5:5:1"}, "Impacts 4: 1 2. ", "visual impacts, known and unknown"},
      {{"25:1:1", "25:x:1:1", "25:nan:1:1", "25:1:1e30:1", "25:2:2:1"},
       "Tap 2/2. '25:nan:1:1' is no note\n'25:1:1e30:1' is no note",
       "malformed notes are skipped, beats outside any song are refused"},
      {{"a:1:1:1"}, "'a' is no note number, at beat 1", "no number"}};
  for (const auto& each : cases) EXPECT_EQ(NotesOf(each.notes), each.expected) << each.why;
}

TEST_F(WorkstationText, CanBeWrittenBack) {
  const auto& midi = *container.Resolve<MidiValueConverter>();
  for (int lane : {1, 2, 3}) EXPECT_EQ(midi.GetLaneNumber(midi.GetNoteNumber(lane)), lane);
  for (int flick = 1; flick <= 8; ++flick) {
    const auto direction = static_cast<config::FlickDirection>(flick);
    EXPECT_EQ(midi.GetFlickDirection(midi.GetVelocityDirection(direction)), direction);
  }
  EXPECT_EQ(midi.GetCopyType(config::InteractionDataSizeCopyType::Next), 22);
  EXPECT_EQ(midi.GetVisualImpactRow(*midi.GetVisualImpact(31)), 31);
  EXPECT_EQ(midi.GetNoteNumber(4), 0);
}

TEST_F(WorkstationText, SaysWhatHoldsForTheWholeSong) {
  const BeatmapBuilderData built = Build("Pro\t;128.1239:3;0;6;0:14:100;32:14:50;0:15:127;0:16:4;0:17:2;0:18:1");
  EXPECT_EQ(result.GetErrors(), "");
  EXPECT_EQ(built.Lyrics, "Pro");
  EXPECT_FLOAT_EQ(built.Tempo, 128.124f);
  EXPECT_EQ(built.TimeSignature, 3);
  EXPECT_EQ(built.SilentBeats, 4);
  EXPECT_EQ(built.SongDifficulty->id, 2u);
  ASSERT_EQ(built.Interactions->NumBeatsInHeightModifiers.size(), 2u);
  EXPECT_FLOAT_EQ(built.Interactions->NumBeatsInHeightModifiers[1].Multiplier, 0.5f);
  EXPECT_FLOAT_EQ(built.Interactions->MaxHitTimeOffsetMultipliers[0].Multiplier, 1.27f);
}

TEST_F(WorkstationText, TellsItsAuthorWhatIsWrong) {
  const struct {
    const char* text;
    const char* expected;
  } cases[] = {
      {"", "BPM is set to 0"},
      {"x;0:4;0;0", "BPM is set to 0"},
      {"x;-5:4;0;0", "BPM is set to -5"},
      {"x;inf:4;0;0", "BPM is set to Infinity"},
      {"x;nan:4;0;0", "BPM is set to nan"},
      {"x;120:4;-1;0", "-1 notes are announced, but 1 fields follow"},
      {"x;120:4;9999999999;25:1:1:1", "9999999999 notes are announced, but 1 fields follow"},
      {"x;120:4;1;25:1:1:1", "The number of controllers is missing"},
      {"x;120:4;1;25:1:1:1;25:2:2:1;0", ""},
      {"x;120:4;0;1;4:14", ""},
      {"x;120:4;0;1;1e9:14:1", "'1e9:14:1' is no controller"},
      {"x;120:4;0;1;4:14:0", "Controller 14 at beat 4 must be above 0"}};
  for (const auto& each : cases) {
    Build(each.text);
    EXPECT_EQ(result.GetErrors(), each.expected) << each.text;
  }
}

TEST_F(WorkstationText, RefusesHoldsThatTogetherAreTooLong) {
  std::vector<std::string> holds;
  for (int beat = 1; beat <= 60; ++beat) holds.push_back(Concat("25:", beat, ":9999:1"));
  EXPECT_NE(NotesOf(holds).find("Its notes are held for"), std::string::npos);
}

// Reads texts with random mistakes. LUMARO_TEXTS=100000 tests that many texts.
TEST_F(WorkstationText, MayHoldAnything) {
  const char* wanted = std::getenv("LUMARO_TEXTS");
  const int count = wanted ? std::atoi(wanted) : 2000;
  const std::string whole =
      "Pro;120:4;6;26:1:1.25:90;25:2:2:90;24:3:3:102;25:4:6:127;21:4:4:1;30:4:4:1;4;0:14:100;0:15:50;0:16:4;0:17:2";
  const std::string letters = "0123456789:;.-+ einfa\xff";
  std::mt19937 random(1);
  auto below = [&random](std::size_t limit) { return random() % limit; };
  for (int i = 0; i < count; ++i) {
    std::string text = whole;
    for (std::size_t changes = 1 + below(8); changes > 0 && !text.empty(); --changes) {
      const std::size_t place = below(text.size());
      switch (below(4)) {
        case 0: text[place] = letters[below(letters.size())]; break;
        case 1: text.erase(place, 1 + below(12)); break;
        case 2: text.insert(place, 1 + below(3), letters[below(letters.size())]); break;
        default: text.insert(place, text.substr(below(text.size()), below(30)));
      }
    }
    const BeatmapBuilderData built = Build(text);
    if (result.Success()) ASSERT_GE(built.Tempo, 1) << text;
  }
}

}  // namespace

}  // namespace lumaro
