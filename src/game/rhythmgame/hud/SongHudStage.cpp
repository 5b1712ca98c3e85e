#include <fstream>
#include <sstream>

#include "core/tasks/TaskRunner.h"
#include "data/DrovikJson.h"
#include "engine/assets/Resources.h"
#include "engine/stage/Stage.h"
#include "game/app/GameObjectUtils.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/leaderboards/brags/SongIntroRivalsElement.h"
#include "game/frontend/tutorials/TutorialsFeature.h"
#include "game/rhythmgame/feedback/RhythmGameColours.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/AccuracyFeedbackView.h"
#include "game/rhythmgame/hud/HudFeature.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "game/rhythmgame/surroundings/testing/SongLook.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/Dial.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/Theme.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorTime.h"
#include "logic/song/CacheScoreTypeNames.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/liveopseventconfig.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

std::string TextOf(const char* file) {
  std::stringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str().substr(text.str().find('{'));  // skips the comment at the start of the file
}

struct Content {
  DrovikRoot root;
  Ptr<config::GameConfig> game = New<config::GameConfig>(root);
  Ptr<sharedlang::LangConfig> lang =
      DrovikJson::Deserialize<sharedlang::LangConfig>(TextOf("content/LangConfig/song.json"), root);

  Content() {
    const auto settings = game->TopOfFunnelConfig = New<config::TopOfFunnelConfigTemplate>(root);
    settings->HUDCircleHeightToScreenHeight = 0.2f;
    settings->HUDCircleCenterYScreenHeightFraction = 0.8f;
    settings->HUDAccuracyFeedbackScreenHeightFraction = 0.125f;
    settings->FeedbackTextWrongLaneColour = "FF6A4D";
    for (auto [type, word, colour] :
         {std::tuple(config::ScoreType::APLUS, "Radiant", 0xffd887ffu),
          {config::ScoreType::B, "Warm", 0xfff3deffu},
          {config::ScoreType::Miss, "Miss", 0xff6a4dffu}}) {
      auto name = New<config::ScoreTypeName>(root);
      name->scoreType = type;
      name->set_earlyNameLoc(Text(word, word));
      name->set_lateNameLoc(Text(word, word));
      settings->ScoreTypeNames.Add(name);
      auto colours = New<config::RhythmGameScoreColourCollection>(root);
      colours->id = static_cast<std::uint32_t>(type) + 1;
      colours->FeedbackTextColour = static_cast<int>(colour);
      game->RhythmGameScoreColours.Add(colours);
      auto row = New<config::FeedbackColourByScoreType>(root);
      row->ScoreType = type;
      row->set_Colours(colours.get());
      settings->FeedbackColoursByScoreType.Add(row);
    }
    auto english = New<sharedlang::LanguageConfig>(root);
    english->id = "en";
    english->enabled = true;
    english->defaultCulture = "en-GB";
    lang->languages.Add(english);
    SwayLang::Init(*lang, New<MemoryPrefsStorage>(), [] { return std::string("en"); });
  }
  Translation* Text(const char* id, const char* words) {
    auto row = New<Translation>(root);
    row->id = id;
    auto english = New<sharedlang::LangStrings>(root);
    english->key = "en";
    english->value = words;
    row->translations.Add(english);
    lang->translations.Add(row);
    return row.get();
  }
};

template <class T> T* ShowScreen(Stage& stage, const char* name) {
  T* screen = stage.Show(name)->GetComponent<T>();
  if constexpr (std::is_base_of_v<UIScreen, T>) {
    screen->Initialise();
    screen->Enter({});
  }
  screen->Setup();
  return screen;
}

}  // namespace

// Removes the list of rivals from the intro's template, because it needs a player with friends.
static void LeaveOutRivals() {
  const Ref<SceneObject> intro = Resources::Load<SceneObject>("Managed/RhythmGameIntroHUD");
  if (auto* rivals = intro->GetComponent<SongIntroRivalsElement>()) DestroyImmediate(rivals);
  DestroyImmediate(FindInChildren(*intro, "Rivals"));
}

static const AddStage hud("song hud", [](Stage& stage) {
  static Static<Content> content;
  HudFeature::RegisterTypes();
  TutorialsFeature::RegisterTypes();
  Resources::AddFolder("content/resources");
  DiContainer& services = stage.Services();
  services.Bind<config::GameConfig>().FromInstance(content->game);
  services.Bind<EventBus>();
  services.Bind<logic::IVexorTime>().FromInstance(
      New<logic::VexorTime>(New<FixedClock>(DateTime::FromUnixMilliseconds(1))));
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>())).And<DeveloperSettings>();
  auto setup = New<logic::GameSetup>();
  setup->AssociatedLiveOpsEvent = New<liveopseventconfig::LiveOpsTotaliserEventTemplate>(content->root);
  services.Bind<logic::GameSetup>().FromInstance(setup);
  services.Bind<logic::FeatureFlags>().FromInstance(New<logic::FeatureFlags>(nullptr, nullptr, nullptr));
  services.Bind<GameInteractionData>();
  services.Bind<RhythmGameTotaliserEventTilesSystem>();
  services.Bind<SongIntro>().FromInstance(New<SongIntro>());
  services.Bind<logic::CacheScoreTypeNames>();
  services.Bind<RhythmGameColours>();
  services.Bind<RhythmGameTweakables>();
  services.Bind<GameScoring>().FromInstance(New<GameScoring>());
  services.Bind<TrackGeneratorFactory>();
  services.Initialize();
  LightBox cover = LightBox::FromSeed(3, PapersNamed("lagoon"), {.roof = LightBox::Roof::Petal});
  Theme::SelectBox(cover);
  auto look = std::make_shared<SongLook>(stage.Camera(), services, cover);
  look->AddTrack();
  look->ShowStreak(3);
  look->AddNote("NoteTap", 0, 0.37f);
  look->AddNote("NoteFlick", 1, 0.5f);

  LeaveOutRivals();
  auto* intro = ShowScreen<RhythmGameIntroHUD>(stage, "Managed/RhythmGameIntroHUD");
  FindInChildren(*intro->Owner(), "Title")->GetComponent<SwayText>()->SetText("Kites over Velmora");
  FindInChildren(*intro->Owner(), "Artist")->GetComponent<SwayText>()->SetText("Odd Harbour Six");
  stage.Wait(0.5f);
  stage.Step("a thumb is there", [=] { intro->SetThumbs(/*leftDown=*/true, /*rightDown=*/false); });
  auto* runner = services.Resolve<ICoroutineRunner>();
  stage.Step("makes way for the song", [=] { runner->StartCoroutine(intro->AnimateToGameplay({})); });
  stage.Wait(0.3f);
  stage.Step("begins", [=] { intro->Close({}); });
  stage.Wait(0.3f);

  auto* screen = ShowScreen<RhythmGameHUD>(stage, "Managed/RhythmGameHUD");
  auto* words = ShowScreen<RhythmGameAccuracyFeedback>(stage, "Managed/RhythmGameAccuracyFeedbackUI");
  auto part = [screen](const char* name) { return FindInChildren(*screen->Owner(), name); };
  stage.Step("plays", [=] {
    screen->Show();
    screen->SetShowPauseButton(true);
    screen->SetShowCentralHUD(true);
    screen->SetHudState(IRhythmGameHUD::StateType::Playing);
    part("Score")->GetComponent<SwayText>()->SetText("412,860");
    part("Song")->GetComponent<SwayText>()->SetText("Kites over Velmora");
    part("Multiplier")->GetComponent<SwayText>()->SetText("3");
    part("Sections")->GetComponent<Icon>()->SetLit(1);
    part("Circle")->GetComponent<Dial>()->SetValue(0.64f);
  });
  auto note = New<TapInteraction>();
  stage.Step("a note is hit", [=] { words->ShowFeedback(*note, ScoreType::APLUS, ScoreTypeTiming::Early, 64); });
  const auto alphaAtFirst = std::make_shared<std::optional<float>>();
  stage.Expect(
      "the judgement fades in without a flash",
      [=] {
        for (auto* judgement : words->Owner()->GetComponentsInChildren<AccuracyFeedbackText>())
          if (!*alphaAtFirst) *alphaAtFirst = judgement->Owner()->GetComponent<CanvasGroup>()->Alpha();
        return alphaAtFirst->value_or(1) < 0.5f;
      },
      0.2f);
  stage.Wait(0.3f);
  auto* event = services.Resolve<RhythmGameTotaliserEventTilesSystem>();
  stage.Step("event points", [=] { event->OnPointsCollected.Dispatch({}, 30, 30); });
  stage.Step("and more", [=] { event->OnPointsCollected.Dispatch({}, 20, 50); });
  stage.Wait(0.2f);
  stage.Expect("are added up", [=] { return part("Ticker")->GetComponentInChildren<SwayText>()->Text() == "+50"; });
  stage.Step("missed, on another track", [=] {
    words->RefreshForTrack();
    words->ShowCompletelyMissedInteractionFeedback({});
  });
  stage.Wait(0.3f);
  auto* view = words->Owner()->GetComponentInChildren<AccuracyFeedbackView>();
  stage.Step("its words hide", [=] { view->Hide(); });
  stage.Wait(0.5f);
  stage.Step("and come back", [=] { words->StreakMilestoneViewComplete(*view); });
  stage.Wait(0.5f);
  stage.Step("paused", [=] {
    screen->SetEnableRestartButton(true);
    screen->SetHudState(IRhythmGameHUD::StateType::Paused);
  });
  stage.Wait(0.3f);
  stage.Expect("can be left", [=] { return part("Quit")->ActiveInHierarchy(); });
  stage.Step("its event is over", [=] { screen->ForceShowAsExpired(); });
  stage.Wait(0.3f);
  stage.Expect(
      "can only be left", [=] { return part("Quit")->ActiveInHierarchy() && !part("Resume")->ActiveInHierarchy(); });
  stage.Step("explains a failure", [&stage, screen] {
    screen->Owner()->SetActive(false);
    auto missed = stage.Show("Managed/RhythmGameMissedUI")->GetComponent<RhythmGameMissedUI>();
    missed->Enter();
    missed->ShowInteractionsMissed({});
  });
});

}  // namespace lumaro
