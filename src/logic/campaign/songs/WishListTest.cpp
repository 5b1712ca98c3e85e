#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/random/VexorRandom.h"

namespace lumaro::logic {

namespace {

class WishListTest : public RulesTest {
 protected:
  void LeaveSongs(int count) {
    context = {};
    game = New<SmallGame>(clock);
    auto settings = New<config::WishlistSettings>(game->root);
    settings->minimumNumLikedBeatmapsToOpenWishlistBox = 5;
    settings->numberOfBeatmapsLeftBeforeRequireJustOne = 3;
    settings->numberOfBeatmapsLeftBeforeRequireLessLiked = 10;
    settings->requireLessLikedBeatmapsDivisor = 2;
    game->config->WishlistSettings = settings;
    game->config->Venues[1].numCampaignSongs = count + 1;
    while (int(game->songs->Beatmaps.size()) < count + 1) {  // the player owns one song
      auto song = DeepCopy(game->songs->Beatmaps[1]);
      song->id = std::uint32_t(game->songs->Beatmaps.size() + 1);
      game->songs->Beatmaps.Add(song);
    }
    if (count == 0) game->songs->Beatmaps[1].availability = config::BeatmapAvailability::NotAvailable;
    profile = game->NewProfile();
    context = game->NewContext(profile);
    context->CmdsExecuter().Config().ProcessHeadersAsServer = false;
    wishes = context->DiContainer()->Resolve<LikedBeatmapsSystem>();
  }
  int Run(Ptr<VexorCmdAudit> audit) {
    audit->set_timestamp(clock->Now());
    return context->CmdsExecuter().Execute(*context, *audit).Error;
  }

  // Adds a milestone at one star, with a box for one wished song.
  Ptr<config::GachaBoxTemplate> AddBoxToTheStarRoad() {
    auto wish = New<config::GachaBoxTemplate>(game->root);
    wish->id = 4;
    wish->BeatmapPicker = New<config::BeatmapPickerTemplate>(game->root);
    wish->BeatmapPicker->PullCount = 1;
    auto liked = New<config::BeatmapPickerSelectionGroupTemplate>(game->root);
    liked->LikedSongs = true;
    liked->BeatmapCount = -1;
    wish->BeatmapPicker->SelectionGroups.Add(liked);
    game->config->GachaBoxTemplates.Add(wish);
    auto milestone = New<config::StarMilestoneTemplate>(game->root);
    milestone->id = 3;
    milestone->starsRequired = 1;
    auto box = New<config::GachaBoxRewardTemplate>(game->root);
    box->GachaBox_id = wish->id;
    milestone->reward = box;
    game->config->StarMilestones.Add(milestone);
    return wish;
  }
  Ptr<VexorCmdAudit> ReachTheBox() {  // returns the command that claims it
    EXPECT_EQ(Run(Start(*game, 1, "play")), 0);
    EXPECT_EQ(Run(End(*game, 1, 400)), 0);
    auto claim = New<commands::ClaimStarMilestone_VexorAudit>(game->root);
    claim->milestone_id = 3;
    return claim;
  }

  Ref<SmallGame> game;
  Ptr<model::MyProfileTO> profile;
  Ref<VexorContext> context;
  LikedBeatmapsSystem* wishes = nullptr;
};

TEST_F(WishListTest, TheLastSongsNeedFewerWishes) {
  const struct {
    int left, required;
  } cases[] = {{40, 5}, {8, 4}, {7, 3}, {2, 1}, {0, 0}};
  for (auto& c : cases) {
    LeaveSongs(c.left);
    EXPECT_EQ(wishes->GetTotalRequiredLikedBeatmapsForBoxSlot(), c.required) << c.left;
    VexorRandom random(1);
    if (auto fill = wishes->CreateAuditToAutoFillWishlistSongs(random)) EXPECT_EQ(Run(fill), 0);
    EXPECT_EQ(wishes->HasEnoughLikedSongsToOpen(), c.required > 0) << c.left;
  }
}

TEST_F(WishListTest, ABoxNeedsAtLeastOneWish) {
  LeaveSongs(8);
  game->config->WishlistSettings->requireLessLikedBeatmapsDivisor = 10;
  EXPECT_EQ(wishes->GetTotalRequiredLikedBeatmapsForBoxSlot(), 1) << "0 would mean that no box can be opened";
}

TEST_F(WishListTest, ABoxOnTheStarRoadGivesTheCampaignsLastSong) {
  LeaveSongs(1);
  AddBoxToTheStarRoad()->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  const auto claim = ReachTheBox();
  const auto& stored = profile->starMilestoneGachaBoxesData->gachaBoxes;
  ASSERT_EQ(stored.size(), 1u);
  EXPECT_EQ(Run(claim), ErrorCodes::NotEnoughLikedSongs) << "the box would be empty";
  ASSERT_EQ(Run(wishes->GetAuditLikeBeatmap(game->songs->Beatmaps[1])), 0);
  EXPECT_EQ(Run(claim), 0);

  auto& rules = *context->DiContainer();
  EXPECT_TRUE(rules.Resolve<UserBeatmaps>()->IsOwned(&game->songs->Beatmaps[1]));
  const auto boxes = rules.Resolve<UserTransactions>()->GetSteps<GachaBoxTransactionStep>();
  ASSERT_EQ(boxes.size(), 1u);
  EXPECT_EQ(boxes[0]->GachaBox()->beatmapSelection->beatmaps_id, std::vector{2u}) << "the player sees it in the box";
  EXPECT_TRUE(stored.empty());
}

TEST_F(WishListTest, ABoxGivesAnotherSongWhileThePlayerPaysForTheWishedOne) {
  LeaveSongs(2);
  AddBoxToTheStarRoad()->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  const auto claim = ReachTheBox();
  ASSERT_EQ(Run(wishes->GetAuditLikeBeatmap(game->songs->Beatmaps[1])), 0);
  auto sold = New<model::BeatmapRewardTO>(game->root);
  sold->Beatmap_id = game->songs->Beatmaps[1].id;
  auto rewards = New<model::BaseRewardCollectionTO>(game->root);
  rewards->Rewards.Add(sold);
  auto& rules = *context->DiContainer();
  rules.Resolve<UserPurchasingV2>()->Cmd_TrackPurchase(New<model::IAPPurchaseData>(game->root), rewards);
  EXPECT_EQ(Run(claim), 0);
  EXPECT_TRUE(rules.Resolve<UserBeatmaps>()->IsOwned(&game->songs->Beatmaps[2]));
}

TEST_F(WishListTest, AnotherRewardReplacesABoxOnTheStarRoadThatFoundNoSong) {
  LeaveSongs(0);
  game->config->CaseSettings = New<config::CaseSettings>(game->root);
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  AddBoxToTheStarRoad()->BeatmapPicker->SelectionGroups[0].LikedSongs = false;
  const auto claim = ReachTheBox();
  ASSERT_TRUE(profile->starMilestoneGachaBoxesData->gachaBoxes.empty());
  const auto gems = [this] { return context->DiContainer()->Resolve<UserCurrencies>()->ActualHardCurrencyAmount(); };
  const int before = gems();
  EXPECT_EQ(Run(claim), 0);
  EXPECT_EQ(gems(), before + 7);
}

TEST_F(WishListTest, TheHeartFollowsATapAlsoIfTheSongHasLeftTheGame) {
  LeaveSongs(2);
  BeatmapTemplate& gone = game->songs->Beatmaps[2];
  gone.availability = config::BeatmapAvailability::NotAvailable;
  for (bool isLiked : {false, true, false}) {
    EXPECT_EQ(wishes->IsLikedBeatmap(&gone), isLiked);
    EXPECT_EQ(Run(wishes->GetAuditToggleBeatmap(gone)), 0);
  }
}

TEST_F(WishListTest, AWishThatDoesNotFitChangesNothing) {
  LeaveSongs(2);
  const BeatmapTemplate &moths = game->songs->Beatmaps[1], &third = game->songs->Beatmaps[2];
  EXPECT_EQ(Run(wishes->GetAuditToggleBeatmap(moths)), 0);
  auto both = wishes->GetAuditLikeBeatmap(third);
  both->toAdd_id.push_back(moths.id);
  Bytes before = ToBytes(*profile);
  EXPECT_NE(Run(both), 0) << "one of them is on the list already";
  EXPECT_EQ(ToBytes(*profile), before);
  EXPECT_EQ(Run(wishes->GetAuditToggleBeatmap(moths)), 0);
  EXPECT_EQ(wishes->GetTotalNumLikedBeatmaps(), 0);
}

}  // namespace

}  // namespace lumaro::logic
