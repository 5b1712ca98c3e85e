#include "art/Cosmetics.h"
#include "core/tasks/TaskRunner.h"
#include "engine/app/Application.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/componentlibrary/menus/ProfileFieldProviders.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "game/services/social/boards/SocialLeaderboards.h"
#include "game/text/SwayText.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/tutorials/FtueUiElements.h"
#include "logic/testing/SmallGame.h"
#include "model/vantor.model.h"
#include "model/vexor.model.h"
#include "net/IOnlineStatus.h"

namespace lumaro {

namespace {

// Mia, who has played one song. A gate opens with 12 medals.
struct PlayerWithProfile {
  Ref<FixedClock> clock = New<FixedClock>(DateTime::FromUnixMilliseconds(1'700'000'000'000));
  Ref<logic::SmallGame> game = New<logic::SmallGame>(clock);
  Ref<logic::VexorContext> rules;

  PlayerWithProfile() {
    game->config->CommonDefines = New<config::CommonDefines>(game->root);
    game->config->CommonDefines->NormalDifficulty_id = 1;
    AddGate();
    AddEmoji();
    const Ptr<model::MyProfileTO> profile = game->NewProfile();
    profile->name = "Mia";
    profile->nameUid = 4071;
    profile->vexorData = New<vexor::model::PlayerVexorDataTO>(game->root);
    profile->vexorData->clide = "mia";
    rules = game->NewContext(profile);
    rules->CmdsExecuter().Config().ProcessHeadersAsServer = false;
    for (const auto& command : {logic::Start(*game, 1, "play"), logic::End(*game, 1, 950)}) {
      command->set_timestamp(clock->Now());
      if (rules->CmdsExecuter().Execute(*rules, *command).Error != 0) throw Error("The song cannot be played");
    }
  }

  void AddGate() {
    const auto medals = New<config::RequireTotalMedalScoreMilestone>(game->root);
    medals->orExactMedalCount = 12;
    const auto gate = New<config::FtueUiElementTemplate>(game->root);
    gate->id = 1;
    gate->uiElements = {"contests"};
    gate->showRequirement = New<config::RequirementTemplate>(game->root);
    gate->showRequirement->requirements.Add(medals);
    game->config->FtueUiElements.Add(gate);
  }

  // The emoji 1, whose files are already on the device.
  void AddEmoji() {
    const Ref<FileStorage> files = Storage();
    for (const ShippedFile& file : MakeServedCosmeticFiles()) files->Store(file.bytes, file.name);
    auto& all = *game->root.GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
    auto file = [&](const char* id) {
      const auto details = New<config::FileDetails>(game->root);
      details->id = id;
      details->url = Concat("https://example.com/", id);
      return details;
    };
    const auto moon = New<liveopsemojiconfig::LiveOpsEmojiSkeletonTemplate>(game->root);
    moon->id = 1;
    moon->Skins = {"lamp"};
    moon->SpriteAtlas = file("moon-picture");
    moon->SpriteAtlasTxt = file("moon-atlas");
    moon->Json = file("moon-skeleton");
    all.LiveOpsEmojiSkeletons.Add(moon);
    const auto emoji = New<liveopsemojiconfig::LiveOpsEmojiTemplate>(game->root);
    emoji->id = 1;
    emoji->animation = "cheer";
    emoji->set_emojiSkeletonTemplate(moon.get());
    all.LiveOpsEmojis.Add(emoji);
  }
  static Ref<FileStorage> Storage() { return New<FileStorage>(Application::TemporaryCachePath() + "/emojis"); }
};

void BindPlayer(DiContainer& services, const PlayerWithProfile& player) {
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<Signal<FtueStateInvalidatedEvent>>();
  services.Bind<FtueUiElements>();
  services.Bind<SocialPlayers>();
  services.Bind<Signal<logic::BasicProfileInfoChangedEvent>>();
  services.Bind<Signal<RequestSocialPlayerLoadEvent>>();
  services.Bind<ProfileStatsDataProvider>();
  services.Bind<Signal<LeaderboardListChangedEvent>>();
  services.Bind<ConnectionNotice>().FromNull();
  services.Bind<IOnlineStatus>().FromNull();
  services.Bind<SocialLeaderboards>().FromNull();
  services.Bind<logic::VexorLegacyClient>().FromNull();
  services.BindWithId<IFileStorage>(StreamableEmojiFileDetailsLoadingManager::StreamableEmojiStorage)
      .FromInstance(PlayerWithProfile::Storage());
  services.Bind<StreamableEmojiFileDetailsLoadingManager>();
  services.LinkBindingsFrom(*player.rules->DiContainer(), DiLinkBindingConflictStrategy::KeepOriginal);
}

}  // namespace

static const AddStage playerElements("player elements for templates", [](Stage& stage) {
  static Static<PlayerWithProfile> player;
  UseTexts({});
  BindPlayer(stage.Services(), *player);
  RegisterComponents<StreamableEmoji, StreamableSkeleton, FtueUiElement, FtueUiElementState>();
  // A provider, and a label that shows some of its fields.
  const auto fieldsOf = [](const char* provider, const char* format) {
    return Exhibit{provider, Concat(R"("components": [{"type": ")", provider, R"("}], "children": [
      {"use": "widgets/LabelText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}, "set": {"SwayText": {"alignment": "Center"}},
       "components": [{"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@.", "format": ")",
                                    format, R"("}}]}])")};
  };
  SceneObject& page = ShowExhibits(
      stage,
      {fieldsOf("SocialPlayerFieldProvider", "[UniqueName]\\n[TotalStars] stars"),
       fieldsOf("ProfileStatsFieldProvider", "Songs played: [TotalPlays]\\nStars: [TotalStars]"),
       fieldsOf("ProfileSubStatsFieldProvider", "Songs: [SongCount]\\nBest score: [BestScoreNormal]"),
       {"EmojiAutoLoader",
        R"("children": [{"name": "Emoji", "use": "Managed/profile/Emoji", "components": [{"type": "EmojiAutoLoader", "fields": {"streamableEmoji": "@Emoji", "emojiToLoad": 1}}]}])"},
       {"FtueMedalRequirementDisplayUi",
        R"("children": [{"name": "Gate", "use": "widgets/Chip", "set": {"Face": {"sign": "Lock", "text": "?"}}, "components": [
          {"type": "FtueUiElement", "fields": {"elementTag": "contests", "state": "@Gate"}}, {"type": "FtueUiElementState"},
          {"type": "FtueMedalRequirementDisplayUi", "fields": {"ftueUiElement": "@Gate", "medalCountLbl": "@Gate/Text"}}]}])"}},
      /*height=*/180);
  auto* mia = PartOf<SocialPlayerFieldProvider>(page, "SocialPlayerFieldProvider");
  const auto reads = [&page](const char* exhibit, const char* text) {
    return FindInChildren(page, exhibit)->GetComponentInChildren<SwayText>()->Text() == text;
  };
  stage.Step("a player", [=, &page, &stage] {
    mia->Fill("mia");
    PartOf<ProfileStatsFieldProvider>(page, "ProfileStatsFieldProvider")->Fill("mia");
    PartOf<ProfileSubStatsFieldProvider>(page, "ProfileSubStatsFieldProvider")
        ->Fill(stage.Services().Resolve<ProfileStatsDataProvider>()->UserStatsData()->NormalStats);
  });
  stage.Expect(
      "her best score", [=] { return reads("ProfileSubStatsFieldProvider", "Songs: 1\nBest score: 950"); }, 0.1f);
  stage.Expect("the medals that open a gate", [=] { return reads("Gate", "12"); });

  auto* emoji = PartOf<StreamableEmoji>(page, "Emoji");
  const auto isLoaded = [=] { return emoji->LoadState() == StreamableEmoji::State::Loaded; };
  stage.Expect("an emoji", isLoaded, /*withinSeconds=*/10);
  stage.Step("it is hidden", [=] { emoji->Owner()->SetActive(false); });
  stage.Step("and shown again", [=] { emoji->Owner()->SetActive(true); });
  stage.Expect("it is loaded again", isLoaded, /*withinSeconds=*/10);
  stage.Wait(0.5f);
});

}  // namespace lumaro
