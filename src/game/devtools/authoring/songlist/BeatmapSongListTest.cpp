#include "core/logging/LogRing.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/InputField.h"
#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/authoring/AuthorsGameForTests.h"
#include "game/devtools/authoring/panel/BeatmapDebug.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/notes/InteractionSoundPlayer.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

namespace {

class BeatmapSongListTest : public AuthoringTest {
 protected:
  std::string StartupType() const override { return "SongList"; }
  static std::string Listed() {
    std::string labels;
    for (const auto& entry : FindComponents<BeatmapSongListScreenSongListElement>().at(0)->Configs())
      labels += entry->Variant->idLabel + " ";
    return labels;
  }
  static const SceneObject& Row(std::string_view label) {
    for (auto* row : FindComponents<BeatmapSongListScreenSongElement>())
      if (row->Config() && row->Config()->Variant->idLabel == label) return *row->Owner();
    throw Error(Concat(label, " is not in view"));
  }
  void Search(const char* text) {
    FindAll("Page/Search").at(0)->GetComponent<InputField>()->SetText(text);
    Wait(0.5f);
  }
};

TEST_F(BeatmapSongListTest, FindsABeatmapAndPlaysItWithoutARecord) {
  EXPECT_EQ(Listed(), "comet comet_pro minnows minnows_pro ");
  Picture("authors-list");
  Search("MINN");
  EXPECT_EQ(Listed(), "minnows minnows_pro ");

  Tap("Switches/Filter");
  Search("kites");
  EXPECT_EQ(Listed(), "kites kites_pro ");
  Tap("Song/Listen", 2);
  EXPECT_EQ(Ask<MusicPlayer>().CurrentPlayingSongTemplate(), Beatmap("kites")->Song());
  for (const char* shape : {"9:16", "Device"}) {
    Tap("Switches/Shape");
    EXPECT_EQ(Read("Switches/Shape"), shape);
  }
  Tap("Switches/Record", 3);  // the next song then shows the panel; this restarts the game
  ReachSongList();
  Tap("Switches/Filter");

  const int commands = Ask<logic::VexorPlayerData>().SaveCount();
  Tap(Row("kites"), 3);
  auto state = [this] { return Ask<GameController>().CurrentState(); };
  ASSERT_TRUE(Until([&] { return state() == GameController::StateType::Playing; }));
  ASSERT_TRUE(Until([this] { return Shown<BeatmapDebug>() != nullptr; }));
  Wait(3);
  Picture("beatmap-panel");

  PressBack();
  EXPECT_EQ(state(), GameController::StateType::Paused) << "the panel leaves the back key to the song";
  Tap("Buttons/Resume", 3);

  const double before = Ask<GameController>().SongTime();
  Tap("Buttons/Ahead", 0.1f);
  EXPECT_GT(Ask<GameController>().SongTime(), before + 4.9);
  Tap("Buttons/NextStar", 0.1f);
  EXPECT_GT(Ask<GameController>().SongTime(), 10);
  for (int jump = 0; jump < 3; ++jump) Tap("Buttons/PreviousStar", 0.1f);
  EXPECT_LT(Ask<GameController>().SongTime(), 1);
  const std::string calibration = Read("Buttons/Seconds");
  Tap("Buttons/More", 0.1f);
  EXPECT_NE(Read("Buttons/Seconds"), calibration);
  Tap("Buttons/Less", 0.1f);
  EXPECT_EQ(Read("Buttons/Seconds"), calibration);
  EXPECT_TRUE(Ask<DeveloperSettings>().DebugSettings_RhythmGameAllFlawless.Value());
  Wait(1.1f);
  EXPECT_FALSE(Ask<DeveloperSettings>().DebugSettings_RhythmGameAllFlawless.Value());

  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; })) << "nobody plays the notes";
  Shown<RhythmGameContinueScreen>()->FreeContinueButtonClicked();
  ASSERT_TRUE(Until([&] { return state() == GameController::StateType::Playing; }));
  Tap("Buttons/Flawless", 0);
  EXPECT_TRUE(Until([this] { return Ask<GameScoring>().MaxScoringStreak() >= 10; })) << "now the game plays them";
  Tap("Buttons/Flawless", 0);
  Ask<SongBreaks>().SkipToTimeForBeatmapEditor(static_cast<float>(Ask<GameController>().SongCompleteTime() - 0.5));
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 60));
  Wait(10);
  Picture("made-up-results");
  Tap("Buttons/Again");
  ASSERT_TRUE(Until([&] { return state() == GameController::StateType::Playing; }));
  Ask<SongBreaks>().SkipToTimeForBeatmapEditor(static_cast<float>(Ask<GameController>().SongCompleteTime() - 0.5));
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 60));
  Wait(10);
  Tap("Button_Continue", 3);
  ReachSongList();
  EXPECT_EQ(Ask<logic::VexorPlayerData>().SaveCount(), commands);
}

TEST_F(BeatmapSongListTest, TheContentCanGiveNotesASoundOfItsOwnForAuthors) {
  ObjectTemplate::Provide("Managed/click", R"({"components": [
    {"type": "PlayAudioAction", "fields": {"audioEventId": "GradeReached"}}]})");
  const auto click = New<assets::EngineAsset>(Config::AssetConfig().Root());
  click->id = click->name = "click";
  Config::AssetConfig().assets.Add(click);
  Ask<config::GameConfig>().Audio->InteractionEngineAsset = "click";
  Ask<DeveloperSettings>().DebugSettings_BeatmappingMode.SetValue(true);
  Ask<DeveloperSettings>().DebugSettings_BeatmapperInteractionSounds.SetValue(true);
  const auto notes = Ask<DiInjector>().CreateInstance<InteractionSoundPlayer>();
  Wait(0.5f);
  (*NoxAudio::Instance)->SetVerboseLogging(true);  // logs each sound
  for (const char* tap : {"the first tap", "the second tap"}) {
    Logger::Ring()->ClearLogRing(1'000);
    notes->PlayTap();
    Wait(0.1f);
    EXPECT_TRUE(std::ranges::any_of(Logger::Ring()->GetLatestLines(1'000), [](const LogEntry& line) {
      return line.message.ends_with("GradeReached");
    })) << tap;
  }
}

TEST_F(BeatmapSongListTest, CollectsBeatmapsAndLanguagesForMarketing) {
  Shown<BeatmapSongListScreen>()->Setup(BeatmapSongListType::MarketingAutoRun);
  Wait(0.5f);
  Tap(Row("minnows"));
  Tap(Row("comet"));
  Tap(Row("minnows"));
  EXPECT_EQ(Read("Marketing/Count"), "Songs Selected: 1");

  Tap("Marketing/Languages");
  Picture("marketing-languages");
  const std::vector<SceneObject*> languages = FindAll("Languages/Language");
  Tap(*languages.at(0));
  Tap(*languages.at(1));
  Tap(*languages.at(0));
  Tap("Buttons/Close");
  EXPECT_EQ(Read("Marketing/Chosen"), "de, ");
  Picture("marketing-list");
}

}  // namespace

}  // namespace lumaro
