#include <fstream>
#include <sstream>

#include "core/testing/TemporaryFiles.h"
#include "data/DrovikJson.h"
#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/input/Fingers.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/contexts/DiContext.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/frontend/home/shuffle/ShufflePlayModel.h"
#include "game/frontend/players/looks/ProfileElement.h"
#include "game/frontend/results/LumaroRhythmGameFlowListener.h"
#include "game/frontend/results/ResultsElements.h"
#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/results/events/TotaliserEvent_ContinueScreenAddon.h"
#include "game/frontend/results/events/TotaliserEvent_ResultsAddon.h"
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/grades/FtueMedalDescriptionElement.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/play/AppForTests.h"
#include "game/rhythmgame/play/PlayFeature.h"
#include "game/rhythmgame/play/SilentHudForTests.h"
#include "game/rhythmgame/scoring/GameScoringUtils.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/services/comms/testing/MockedComms.h"
#include "game/services/social/ProfileImageProvider.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/SwayText.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Dial.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/RulesForTests.h"
#include "model/config/onboarding.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

std::string TextOf(const std::string& file) {
  std::stringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str().substr(text.str().find('{'));  // skips the comment at the start
}

// Creates the screens from the game's templates.
class ScreensOfContent final : public EngineFactory {
 public:
  bool TryInstantiateScreenFromScenePrefab(const ComponentType& type, ScreenLayer, ScreenCallback done) override {
    const std::string name(ShortName(type.key));
    std::vector<TemplateProblem> problems;
    SceneObject* text =
        ObjectTemplate::Read(TextOf(Concat("content/resources/Managed/", name, ".json")), name, problems);
    for (const TemplateProblem& problem : problems)
      ADD_FAILURE() << problem.file << ":" << problem.line << " " << problem.message;
    auto* screen = InstantiateFromPrefab(text)->GetComponent<UIScreen>();
    screen->OnLoaded();
    screen->Initialise();
    done(screen);
    return true;
  }
};

struct NoExpiry final : Object, SilentHud {};

class NoServer final : public Object, public logic::IVexorServerHook {
 public:
  void OnLocalExecutionFailure(const logic::VexorResult& result) override {
    ADD_FAILURE() << "the rules refuse: " << result.Error;
  }
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest>, Callback<Ptr<DrovikItem>>) override {}
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) override {}
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) override {}
};

}  // namespace

// Tests the end of a song with the real game logic and screens. The player owns "kites", which has 1,000 points: one
// star at 300, two at 600, the medal at 900. Continuing after a fail costs 10 gems, then 25, then 50. Before the first
// star it is free.
class SongEndTest : public logic::RulesTest {
 protected:
  SongEndTest() {
    RegisterEngineComponents();
    Resources::AddFolder("content/resources");
    ResultsFeature::RegisterTypes();
    RegisterComponents<SubtitleShower_ContinueScreenAddon>();
    // No event is running in this test. The tests of the events cover these two classes.
    RegisterComponents<TotaliserEvent_ResultsAddon, TotaliserEvent_ContinueScreenAddon>();
    ObjectTemplate::Provide(
        "Managed/events/totaliser/Result", R"({"components": [{"type": "TotaliserEvent_ResultsAddon"}]})");
    ObjectTemplate::Provide(
        "Managed/events/totaliser/PointsAtStake", R"({"name": "EventPoints", "active": false, "use": "widgets/Chip",
          "components": [{"type": "TotaliserEvent_ContinueScreenAddon", "fields": {"points": "@."}}]})");
    RegisterComponents<ProfileElement, FtueMedalDescriptionElement, PaperFlakes, SongArtworkElement, SongInfoElement>();
    RegisterAssets<BasicRefreshAddon>();
    ObjectTemplate::Provide(
        "Managed/results/PlayerMarker", R"({"active": false, "components": [{"type": "ProfileElement"}],
          "children": [{"name": "Passed", "components": [{"type": "FlowMotion"}]}]})");
    config::GameConfig& config = *game->config;
    config.Audio = New<config::AudioTemplate>(game->root);
    config.Gameplay = New<config::Gameplay>(game->root);  // songs can fail
    config.FtueConfig->disableContinueScreenCountdown_id = "beginner";
    for (config::Grade& grade : config.Grades) grade.radialScoreDisplayFraction = 0.3f * static_cast<float>(grade.rank);
    client = New<logic::VexorLegacyClient>(
        logic::VexorClientSettings{
            .GameSetup = game,
            .Root = &game->root,
            .LocalStorage = {.LogToLogger = false},
            .ExternalDiBindingsRegistra = game->external},
        logic::MyProfileTO::info, New<NoServer>());
    client->StartSession(game->NewSession());
    setup->BeatMap = &game->songs->Beatmaps[0];
    Speak();
    BuildContext();
  }
  ~SongEndTest() override { DestroyImmediate(context->Owner()); }

  void Speak() {
    auto english = New<sharedlang::LanguageConfig>(game->root);
    english->id = "en";
    english->enabled = true;
    english->defaultCulture = "en-GB";
    texts->languages.Add(english);
    SwayLang::Init(*texts, New<MemoryPrefsStorage>(), [] { return std::string("en"); });
  }

  void Bind(DiEngineContainer& song) {
    SceneObject& scene = *SceneObject::Create("song");
    song.LinkBindingsFrom(*client->Context().DiContainer(), DiLinkBindingConflictStrategy::KeepOriginal);
    song.Bind<logic::VexorLegacyClient>().FromInstance(client);
    song.Bind<logic::GameSetup>().FromInstance(setup);
    BindAppForTests(song, scene, *game->config, *New<noxaudio::AudioConfig>(game->root));
    BindMockedComms(song);
    song.Bind<EventSystem>().FromInstance(scene.AddComponent<EventSystem>());
    song.Bind<InteractionLocker>();
    song.Bind<Signal<VantorAudioStateMenuSubFlowChangedEvent>>();
    song.Bind<VantorAudioState>();
    song.Bind<LoadingScreenController>();
    song.Bind<ScreensOfContent>().And<EngineFactory>();
    song.Bind<ScreenManager>();
    song.Bind<Signal<GotoMainMenu_Event>>();
    song.Bind<Signal<GotoRhythmGame_Event>>();
    song.Bind<PlayNextSongModel>();
    song.Bind<ShufflePlayModel>();
    song.Bind<ActionsSystem>().FromNull();
    song.Bind<FtueTriggersSystem>();
    song.Bind<Signal<FtueTriggerEvent>>();
    song.Bind<NoExpiry>().And<IRhythmGameHUD>();
    song.Bind<GameScoring>().FromInstance(New<GameScoring>());
    song.Bind<BeatmapInstance>();
    PlayFeature::BindNotes(song);
    song.Bind<GameScoringUtils>();
    song.Bind<Signal<AddCashResultAmount>>();
    song.Bind<ProfileImageProvider>().FromInstance(New<ProfileImageProvider>());
    song.Bind<SocialPlayers>().FromInstance(New<SocialPlayers>());
    song.Bind<LumaroRhythmGameFlowListener>();
  }
  void BuildContext() {
    context = DiContext::Create<DiContext>(
        "song", {New<DiInstallerCallback>(Callback<DiEngineContainer&>(client, [this](DiEngineContainer& song) {
          Bind(song);
        }))});
    DiContainer& song = *context->Container();
    auto* screens = song.Resolve<ScreenManager>();
    for (const ComponentType* type :
         {&ComponentTypeOf<SongResultsScreen>(), &ComponentTypeOf<RhythmGameContinueScreen>()})
      screens->AddScreen({song.Resolve<EngineFactory>(), type, nullptr, ScreenLayer::Top, 0,
                          ScreenCreationType::CreateOnDemand, ScreenPersistenceType::DestroyWhenContextDestroyed});
    song.Resolve<Signal<GotoMainMenu_Event>>()->Add({client, [this](const GotoMainMenu_Event&) { told += "menu "; }});
    listener = song.Resolve<LumaroRhythmGameFlowListener>();
  }

  // ---- Acting as the player, and reading the screen
  Callback<> Tell(const char* word) {
    return {client, [this, word] { told += Concat(word, " "); }};
  }
  std::string Told() { return std::exchange(told, {}); }
  void Frames(float seconds) {
    for (; seconds > 0; seconds -= 0.05f) FrameLoop::Tick(0.05f);
  }

  void Begin() {
    setup->GenerateNewPlayId();
    listener->HandleGameIntro();
    listener->HandleGameStart();
  }
  void EndWith(int points) {  // `points` of 500, which are scaled to 1,000
    auto result = New<RhythmGameResult>();
    result->GameSetup = setup;
    result->Beatmap = setup->BeatMap;
    result->ResultType = SongResultType::TotallyComplete;
    result->ScoreForInteractions = points;
    listener->HandleGameOver(result, {client, [this](Func<Task<>>) { told += "again "; }}, Tell("end"));
  }
  template <class T> T* Screen() {
    for (T* screen : FindComponents<T>())
      if (screen->State() != ScreenState::Inactive) return screen;
    return nullptr;
  }
  template <class T> void Press(const char* button) {
    T* screen = Screen<T>();
    ASSERT_TRUE(screen) << button;
    FindInChildren(*screen->Owner(), button)->template GetComponent<UIButton>()->OnTapped();
  }
  // Returns an empty text if the object is not visible.
  template <class T> std::string Reads(std::initializer_list<const char*> path) {
    SceneObject* object = Screen<T>() ? Screen<T>()->Owner().get() : nullptr;
    for (const char* name : path) object = object ? FindInChildren(*object, name) : nullptr;
    if (!object || !object->ActiveInHierarchy()) return "";
    auto* face = object->template GetComponent<Face>();
    return face ? face->Text() : object->template GetComponent<SwayText>()->Text();
  }
  int Gems() { return context->Container()->Resolve<logic::UserCurrencies>()->ActualHardCurrencyAmount(); }

  TemporaryFiles files;
  Ref<logic::SmallGame> game = New<logic::SmallGame>(clock);
  Ptr<sharedlang::LangConfig> texts =
      DrovikJson::Deserialize<sharedlang::LangConfig>(TextOf("content/LangConfig/results.json"), game->root);
  Ref<logic::VexorLegacyClient> client;
  Ref<logic::GameSetup> setup = New<logic::GameSetup>();
  Ref<DiContext> context;
  LumaroRhythmGameFlowListener* listener = nullptr;
  std::string told;
};

using Results = SongResultsScreen;
using Offer = RhythmGameContinueScreen;

TEST_F(SongEndTest, TheBestScoreIsKeptAndCompared) {
  const struct {
    int points;
    const char *score, *stars, *newBest, *best;
    float dial;  // two stars end it until they have been reached
  } plays[] = {
      {0, "0", "", "", "", 0},
      {175, "350", "+1", "New best", "", 0.35f / 0.6f},
      {100, "200", "", "", "Best 350", 0.2f / 0.6f},
      {480, "960", "+2", "New best", "", 0.96f}};
  for (auto& play : plays) {
    Begin();
    EndWith(play.points);
    Frames(1);
    Press<Results>("Button_Continue");
    EXPECT_EQ(Told(), "") << "not before everything was shown";
    Frames(6);
    EXPECT_EQ(Reads<Results>({"Number"}), play.score);
    EXPECT_EQ(Reads<Results>({"Rewards", "Stars"}), play.stars);
    EXPECT_EQ(Reads<Results>({"NewBest"}), play.newBest);
    EXPECT_EQ(Reads<Results>({"Remark", "Best"}), play.best);
    EXPECT_NEAR(Screen<Results>()->Owner()->template GetComponentInChildren<Dial>()->Value(), play.dial, 0.001f);
    Press<Results>("Button_Continue");
    Press<Results>("Button_Continue");
    Press<Results>("Again");
    Frames(1);
    EXPECT_EQ(Told(), "end menu ") << "one way out";
  }
}

TEST_F(SongEndTest, ATemplateCanShowANewMedalBesideTheOldOne) {
  RegisterComponents<GradeElement>();
  std::vector<TemplateProblem> problems;
  SceneObject* text = ObjectTemplate::Read(
      R"({"components": [{"type": "GradeAchievedResultElement", "fields": {"oldGradeElement": "@Old", "newGradeElement": "@New"}}],
          "children": [{"name": "Old", "components": [{"type": "GradeElement"}]}, {"name": "New", "components": [{"type": "GradeElement"}]}]})",
      "medals", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  SceneObject* medals = context->Container()->Resolve<EngineFactory>()->InstantiateFromPrefab(text);
  const auto isShown = [&](const char* name) { return FindInChildren(*medals, name)->ActiveSelf(); };
  auto* element = medals->GetComponent<GradeAchievedResultElement>();
  const Ptr<config::Grade> medal = &game->config->Grades[0];
  for (const bool hadMedal : {false, true}) {
    GameResultPlayerData result;
    if (hadMedal) result.PreviousGrade = medal;
    element->Setup(result);
    EXPECT_EQ(isShown("Old"), hadMedal);
    EXPECT_FALSE(isShown("New"));
    element->OnNewMedalFlyInReached(medal, /*isPerfectScore=*/false);
    EXPECT_EQ(isShown("Old"), hadMedal);
    EXPECT_TRUE(isShown("New"));
  }
}

TEST_F(SongEndTest, PlaysOnceMore) {
  Begin();
  EndWith(100);
  Frames(6);
  SceneObject* coins = FindInChildren(*Screen<Results>()->Owner(), "Coins");
  coins->GetComponent<ResultsCashRewardElement>()->Debug_ShowCashReward(75);
  EXPECT_EQ(coins->GetComponent<Face>()->Text(), "+75");
  context->Container()->Resolve<Signal<AddCashResultAmount>>()->Dispatch({.AmountToAdd = 5, .Tween = true});
  Frames(1);
  EXPECT_EQ(coins->GetComponent<Face>()->Text(), "+80");
  Press<Results>("Again");
  Frames(1);
  EXPECT_EQ(Told(), "again ");
  EXPECT_FALSE(Screen<Results>());
}

TEST_F(SongEndTest, ATapHurriesTheResultsIfTheContentAllowsIt) {
  for (const bool isAllowed : {true, false}) {
    context->Container()->Resolve<config::GameConfig>()->FtueConfig->skippableSongResultsRequirement_id =
        isAllowed ? "" : "beginner";
    Begin();
    EndWith(480);
    Frames(0.3f);
    Fingers::Tell(0, /*down=*/true, {});
    Frames(0.05f);
    Fingers::Tell(0, /*down=*/false, {});
    Frames(0.7f);
    Press<Results>("Button_Continue");
    Frames(1);
    EXPECT_EQ(Told(), isAllowed ? "end menu " : "");
  }
}

// The player pays the price that was shown. The price rises only after fails that offered a paid continue.
TEST_F(SongEndTest, AFailedSongGoesOnForItsPrice) {
  const struct {
    int stars;
    const char* price;
    int gemsLeft;
  } fails[] = {{0, "Go on", 1000}, {1, "10", 990}, {1, "25", 965}, {2, "50", 915}, {2, "50", 865}};
  Begin();
  EXPECT_TRUE(context->Container()->Resolve<ScreenManager>()->Container().GetScreen<Offer>())
      << "the player must not wait for it after a fail";
  for (auto& fail : fails) {
    listener->ShowGameFailed(Tell("resume"), Tell("lost"), fail.stars);
    Frames(1);
    EXPECT_EQ(Reads<Offer>({"Continue", "Text"}), fail.price);
    Press<Offer>("Continue");
    Press<Offer>("Continue");
    Frames(1);
    EXPECT_EQ(Told(), "resume ");
    EXPECT_EQ(Gems(), fail.gemsLeft);
  }
  EXPECT_FALSE(context->Container()->Resolve<logic::UserTransactions>()->HasUnseenTransactions())
      << "what was paid needs no screen";
  listener->ShowGameFailed(Tell("resume"), Tell("lost"), 2);
  Frames(1);
  Press<Offer>("End");
  Frames(1);
  EXPECT_EQ(Told(), "lost ");
  EndWith(100);
  EXPECT_EQ(listener->LastResult->SongCompletedData->Data->numContinues, 5);
}

TEST_F(SongEndTest, OnlyWhoCanGoOnForFreeMustDoSo) {
  Begin();
  context->Container()->Resolve<config::GameConfig>()->FtueConfig->disableContinueScreenCountdown_id = "";  // it is met
  for (const int stars : {0, 1}) {
    listener->ShowGameFailed(Tell("resume"), Tell("lost"), stars);
    Frames(1);
    EXPECT_EQ(Reads<Offer>({"End", "Text"}).empty(), stars == 0);
    Press<Offer>("Continue");
    Frames(1);
  }
}

TEST_F(SongEndTest, ACountdownEndsTheSong) {
  setup->ContinueScreenCountDownOverrideSec = 5;
  Begin();
  listener->ShowGameFailed(Tell("resume"), Tell("lost"), 1);
  Frames(2);
  EXPECT_EQ(Reads<Offer>({"End"}), "") << "the countdown is the way out";
  EXPECT_EQ(Reads<Offer>({"Seconds"}), "4");
  Press<Offer>("Countdown");
  Press<Offer>("Countdown");
  Frames(0.5f);
  EXPECT_EQ(Told(), "");
  Frames(2);
  EXPECT_EQ(Told(), "lost ");
  EXPECT_EQ(Gems(), 1000);
}

TEST_F(SongEndTest, OffersWhatIsWorthPlayingNext) {
  game->AddRecordBoxes();  // adds songs
  auto& songs = *context->Container()->Resolve<logic::UserBeatmaps>();
  auto& next = *context->Container()->Resolve<PlayNextSongModel>();
  auto own = [&](std::uint32_t id, double score, config::BeatmapRewardSource source = {}) {
    vantor::model::BeatmapTO& song = songs.Cmd_CreateBeatmapTO(*game->songs->Beatmaps.ById(id), source);
    song.HighestScore = New<config::BeatmapScore>(game->root);
    song.HighestScore->normalizedScore = score;
  };
  auto offered = [&](int count) {
    std::string names;
    for (const vantor::model::BeatmapTO* song : next.GetNextSongChoices(count))
      names += Concat(song->template_()->idLabel, " | ");
    return names;
  };
  own(1, 0.9);
  own(2, 0.2);
  own(3, 0.5);
  own(4, 0, config::BeatmapRewardSource::FTUETempSong);
  EXPECT_EQ(offered(5), "moths | song 3 | kites | ");
  next.BeatmapPlayed(game->songs->Beatmaps.ById(2u));
  EXPECT_EQ(offered(2), "song 3 | kites | ") << "what was just played can wait";
  for (std::uint32_t id : {1, 3}) game->songs->Songs.ById(id)->SongMeta_id = 1;  // two beatmaps of one song
  auto meta = New<config::SongMetaTemplate>(game->root);
  meta->id = 1;
  game->songs->SongMetas.Add(meta);
  EXPECT_EQ(offered(2), "song 3 | moths | ");
  EXPECT_EQ(offered(3), "song 3 | moths | kites | ") << "better than an empty place";
  next.BeatmapPlayed(game->songs->Beatmaps.ById(1u));
  next.BeatmapPlayed(game->songs->Beatmaps.ById(3u));
  EXPECT_EQ(offered(3), "moths | kites | song 3 | ") << "all were played: the longest time ago comes first";
}

}  // namespace lumaro
