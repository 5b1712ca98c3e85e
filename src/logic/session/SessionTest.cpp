#include "core/storage/SafeFiles.h"
#include "core/testing/TemporaryFiles.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/othergames/TransactionStepTexts.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorLogicVersions.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/session/AccountMigrator.h"
#include "logic/session/StartVexorSessionCommand.h"
#include "logic/testing/NoServer.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

namespace {

// A phone without a connection, which is restarted several times.
class SessionTest : public RulesTest {
 protected:
  void SwitchOn(Ptr<StartSessionRequest> request = {}) {
    game = New<SmallGame>(clock);
    Begin(request);
  }
  void Begin(Ptr<StartSessionRequest> request = {}) {
    clock->Add(TimeSpan::FromMilliseconds(60'000));
    client = New<VexorLegacyClient>(
        VexorClientSettings{
            .GameSetup = game,
            .Root = &game->root,
            .LocalStorage = {.FileName = "c_save_prod", .LogToLogger = false},
            .ExternalDiBindingsRegistra = game->external},
        MyProfileTO::info, hook);
    client->StartSession(request ? request : game->NewSession());
  }
  template <class T> T& Rules() { return *client->Context().DiContainer()->Resolve<T>(); }

  TemporaryFiles files;
  Ref<NoServer> hook = New<NoServer>();
  Ref<SmallGame> game;
  Ref<VexorLegacyClient> client;
};

TEST_F(SessionTest, ANewPlayerOwnsSongsPlaysOneAndFindsAllAgain) {
  SwitchOn();
  ASSERT_EQ(hook->failures, std::vector<int>{});
  BeatmapTemplate& kites = game->songs->Beatmaps[0];
  EXPECT_TRUE(Rules<UserBeatmaps>().IsOwned(&kites));
  EXPECT_EQ(Rules<UserCurrencies>().ActualHardCurrencyAmount(), 1000);
  EXPECT_EQ(Rules<UserStarMilestones>().CurrentVenue()->idLabel, "club");
  EXPECT_EQ(Rules<FrontendStateData>().SelectedBeatmap(), &kites);
  EXPECT_EQ(Rules<CampaignSongsSystem>().GetUnownedBeatmapsInUserCampaign().size(), 1u);
  EXPECT_FALSE(Rules<UserTransactions>().HasUnseenTransactions()) << "the first gifts have no reward screen";

  client->Execute(Intro(*game, 1));
  client->Execute(Start(*game, 1, "first"));
  auto ended = client->ExecuteAndCaptureEvent<RhythmGameEndedEvent>(End(*game, 1, 650));
  ASSERT_TRUE(ended);
  EXPECT_EQ(ended->SongCompletedData.GradeAchieved->rank, 2);
  EXPECT_EQ(Rules<UserStarMilestones>().CurrentVenue()->idLabel, "arena") << "two stars open it";

  SwitchOn();
  EXPECT_EQ(hook->failures, std::vector<int>{});
  const model::BeatmapTO& played = Rules<UserBeatmaps>().Songs()[0];
  EXPECT_EQ(played.HighestScore->absoluteScore, 650);
  EXPECT_EQ(Rules<UserGrades>().TotalStarsEarned(), 2);
  EXPECT_EQ(Rules<UserStarMilestones>().CurrentVenue()->idLabel, "arena");
  EXPECT_EQ(Rules<UserCurrencies>().ActualHardCurrencyAmount(), 1000) << "gifts are given once";
  EXPECT_TRUE(Rules<UserTransactions>().HasUnseenTransactions()) << "the stars wait to be shown";
  EXPECT_EQ(client->Context().PlayerData().SessionCount(), 2);
}

TEST_F(SessionTest, APlayThatTheBatteryEndedBlocksNothing) {
  SwitchOn();
  client->Execute(Start(*game, 1, "lost"));
  SwitchOn();
  client->Execute(Start(*game, 1, "new"));
  EXPECT_EQ(hook->failures, std::vector<int>{});
  EXPECT_EQ(Rules<UserActiveRhythmGame>().LastSessionActiveRhythmGame->uniqueId, "lost");
}

TEST_F(SessionTest, ARefusedSessionLeavesTheSaveAsItWas) {
  SwitchOn();
  const auto save = [&] { return SafeFiles::Read(files.DataFolder() + "/c_save_prod"); };
  const std::optional<Bytes> before = save();
  const struct {
    const char* what;
    std::function<void(commands::StartVexorSessionRequest&)> spoil;
    int expected;
  } cases[] = {{"nobody", [](auto& request) { request.clide.clear(); }, ErrorCodes::ClideIsBlank},
               {"no session", [](auto& request) { request.session = nullptr; }, ErrorCodes::SessionIsNull}};
  for (auto& c : cases) {
    auto request = New<commands::StartVexorSessionRequest>(game->root);
    request->clide = "mia";
    request->session = New<model::PlayerSessionTO>(game->root);
    c.spoil(*request);
    hook->failures.clear();
    SwitchOn(request);
    EXPECT_EQ(hook->failures, std::vector{c.expected}) << c.what;
    EXPECT_EQ(save(), before) << c.what;
  }
}

// When a song is removed from the game, it leaves the player's collection. When it returns, its scores are back too.
TEST_F(SessionTest, SongsLeaveAndReturn) {
  SwitchOn();
  client->Execute(Start(*game, 1, "a"));
  client->Execute(End(*game, 1, 650));

  game->songs->Songs[0].LegalState = config::LegalState::Internal;
  Begin();
  EXPECT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), 0);
  EXPECT_EQ(Rules<UserGrades>().TotalStarsEarned(), 0);
  EXPECT_EQ(Rules<UserTransactions>().GetUnseenSteps<SongRemovedTransactionStep>().size(), 1u)
      << "the player may claim another song";
  EXPECT_EQ(ToString(*Rules<UserTransactions>().GetUnseenSteps<SongRemovedTransactionStep>().at(0)),
            "SongRemovedTransactionStep id: kites");

  game->songs->Songs[0].LegalState = config::LegalState::Approved;
  Begin();
  ASSERT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), 1);
  EXPECT_EQ(Rules<UserBeatmaps>().Songs()[0].HighestScore->absoluteScore, 650);
  EXPECT_EQ(Rules<UserGrades>().TotalStarsEarned(), 2);

  auto rest = New<config::SongBanGroup>(game->root);
  rest->id = "resting";
  rest->removalType = config::SongRemovalType::Disable;
  game->songs->BanGroups.Add(rest);
  game->songs->Songs[0].banGroup_id = rest->id;
  for (const bool isResting : {true, false}) {
    rest->blanketBanned = isResting;
    Begin();
    EXPECT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), isResting ? 0 : 1);
    EXPECT_EQ(Rules<UserTransactions>().GetUnseenSteps<SongsDisabledTransactionStep>().size(), 1u) << "it is announced";
    EXPECT_EQ(Rules<UserTransactions>().GetUnseenSteps<SongsReenabledTransactionStep>().size(), isResting ? 0u : 1u);
  }
}

// The player wins "moths", and ends the game before the song was shown. Meanwhile it leaves the game.
TEST_F(SessionTest, AWonSongThatNobodySawIsReplacedByAnother) {
  game = New<SmallGame>(clock);
  game->AddRecordBoxes();
  game->config->Config->SongRemovalGachaBoxReward = New<config::GachaBoxRewardTemplate>(game->root);
  game->config->Config->SongRemovalGachaBoxReward->GachaBox_id = 1;
  Begin();
  auto moths = New<config::BeatmapRewardTemplate>(game->root);
  moths->Beatmap_id = 2;
  Rules<IRewardSystem>().AddRewardFromTemplate(moths.get(), nullptr)->Complete();
  client->Execute(Intro(*game, 1));  // saves the profile
  ASSERT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), 2);

  game->songs->Songs[1].LegalState = config::LegalState::Internal;
  Begin();
  EXPECT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), 2);
  EXPECT_FALSE(Rules<UserBeatmaps>().IsOwned(&game->songs->Beatmaps[1]));
  EXPECT_TRUE(Rules<UserTransactions>().GetUnseenSteps<SongRemovedTransactionStep>().empty()) << "without a message";
}

TEST_F(SessionTest, ASongCanHaveASuccessor) {
  game = New<SmallGame>(clock);
  game->AddRecordBoxes();
  game->SwitchOn(&config::FeatureFlagsConfig::SilentBeatmapReplacementEnabled_id);
  auto successor = New<config::BeatmapReplacementTemplate>(game->root);
  successor->OldBeatmap_id = 1;
  successor->NewBeatmap_id = 3;
  game->config->CampaignSongsConfig = New<config::CampaignSongsConfig>(game->root);
  game->config->CampaignSongsConfig->silentBeatmapReplacements.Add(successor);
  Begin();
  game->songs->Songs[0].LegalState = config::LegalState::Internal;
  Begin();
  ASSERT_EQ(Rules<UserBeatmaps>().NumUnlockedSongs(), 1);
  EXPECT_TRUE(Rules<UserBeatmaps>().IsOwned(game->songs->GetBeatmapById(3)));
  EXPECT_FALSE(Rules<UserTransactions>().HasUnseenTransactions());
}

using AccountMigratorTest = PlayerTest;

TEST_F(AccountMigratorTest, AnOldProfileIsBroughtUpToDateOnce) {
  const struct {
    int version;
    bool countsPlays, forgetsIcons;
  } cases[] = {{2, true, true},   {10, true, true},  {11, true, true},
               {12, false, true}, {27, false, true}, {VexorProfileVersions::VERSION_LATEST, false, false}};
  for (auto& c : cases) {
    StartOver();
    profile->version = c.version;
    profile->beatmaps->beatmaps[0].PlayedCount = 3;
    auto icons = New<model::PlayerProfileIconsTO>(game->root);
    icons->owned_id = {1};
    profile->subProfileTOs.Add(icons);
    for (int session : {1, 2}) {
      const auto request = New<commands::StartVexorSessionRequest>(game->root);
      EXPECT_TRUE(Ask<DiContainer>().Create<AccountMigrator>()->Migrate(*request).IsSuccessful());
      EXPECT_EQ(profile->version, VexorProfileVersions::VERSION_LATEST) << c.version;
      EXPECT_EQ(profile->beatmaps->totalPlayedCount, c.countsPlays ? 4 : 0) << c.version << ", session " << session;
      EXPECT_EQ(icons->owned_id.empty(), c.forgetsIcons) << c.version;
    }
  }
}

TEST_F(AccountMigratorTest, TheOldestProfilesNeedANameAndTheirTutorial) {
  const struct {
    const char *name, *newName;
    int boxesOpened, expected;
  } cases[] = {
      {"mia", nullptr, 3, 0},
      {"mia", nullptr, 2, ErrorCodes::FailedToMigrateToVersion2},
      {"", nullptr, 3, ErrorCodes::FailedToMigrateToVersion2},
      {"", "mia", 3, 0}};
  for (auto& c : cases) {
    profile->version = 1;
    profile->name = c.name;
    Ask<UserCurrencies>().SetNumGoldDiscBoxesOpened(c.boxesOpened);
    auto request = New<commands::StartVexorSessionRequest>(game->root);
    if (c.newName) {
      request->forceNameChange = New<model::PlayerNameTO>(game->root);
      request->forceNameChange->name = c.newName;
    }
    EXPECT_EQ(Ask<DiContainer>().Create<AccountMigrator>()->Validate(*request).Error, c.expected)
        << c.name << " " << c.boxesOpened;
  }
}

}  // namespace

}  // namespace lumaro::logic
