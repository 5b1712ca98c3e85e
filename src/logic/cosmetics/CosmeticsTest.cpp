#include "logic/RulesForTests.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/LiveOpsConfigExtensions.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/session/LostRows.h"
#include "logic/testing/Fair.h"
#include "model/config/flags.h"

namespace lumaro::logic {

namespace {

// Three cosmetics of each kind.
class CosmeticsTest : public PlayerTest {
 protected:
  CosmeticsTest() { Fair{*game}; }
};

TEST_F(CosmeticsTest, OldDataStillNamesAnEmoji) {
  const auto* emojis = game->root.GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
  const struct {
    const char* what;
    std::uint32_t newId;
    std::optional<std::uint32_t> legacyId;
    std::uint32_t expected;
  } cases[] = {
      {"the new one wins", 3, 2, 3},
      {"the legacy id", 0, 2, 2},
      {"a legacy id without a row", 0, 99, 1},
      {"neither", 0, {}, 0}};
  for (auto& c : cases) {
    auto* emoji = emojis->LiveOpsEmojis.ById(c.newId);
    const auto* resolved = LiveOpsConfigExtensions::ResolveLegacyAndNewEmoji(emojis, emoji, c.legacyId);
    EXPECT_EQ(resolved ? resolved->id : 0, c.expected) << c.what;
  }
}

// Old profiles keep their emojis in another list.
TEST_F(CosmeticsTest, ThePlayerKeepsEveryEmojiOfAnOldProfile) {
  Ask<UserEmojis>().Cmd_Unlock(2, nullptr, nullptr, RewardSource::Unknown);
  profile->emojis->unlockedEmojis_legacy_id = {3, 2, 1, 99};
  Ask<UserEmojis>().Cmd_OnSessionStarted();
  EXPECT_EQ(Ask<UserEmojis>().OwnedIds(), (std::vector<std::uint32_t>{2, 3, 1}));
  EXPECT_EQ(profile->emojis->unlockedEmojis_legacy_id, std::vector<std::uint32_t>{99}) << "it may come back";
}

TEST_F(CosmeticsTest, AnIconThatLeavesTheGameIsNeitherWornNorShown) {
  Ask<UserProfileIcons>().Cmd_Unlock(1, nullptr, nullptr, RewardSource::Unknown);
  auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  box->profileIcons_id = {3};
  Ask<IRewardSystem>().AddRewardFromTemplate(box.get(), nullptr)->Complete();
  Ask<UserProfileIcons>().Cmd_SetProfileIcon(3);
  ASSERT_EQ(Ask<UserTransactions>().GetUnseenSteps<CosmeticRewardTransactionStep>().size(), 1u);

  game->root.GetDb<liveopsprofileiconconfig::LiveOpsProfileIconConfig>()->LiveOpsProfileIcons.RemoveAt(2);
  RestartRules();
  Cmd_SettleLostRows(*profile);
  Ask<CosmeticRewardsSystem>().Cmd_ResolveCosmeticsRemoved();
  EXPECT_EQ(Ask<UserPlayerVisuals>().ProfileIcon()->id, 1u);
  EXPECT_TRUE(Ask<UserTransactions>().GetUnseenSteps<CosmeticRewardTransactionStep>().empty());
  EXPECT_EQ(Ask<UserTransactions>().GetUnseenSteps<CosmeticRemovedTransactionStep>().size(), 1u);
}

// As the last reward for watching ads, once all songs are won.
TEST_F(CosmeticsTest, AStoredBoxWhoseLastCosmeticWasWonMeanwhileGivesSomethingElse) {
  game->config->CaseSettings->songRewardReplacements.Clear();
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  box->profileIcons_id = {3};
  const auto stored = Ask<IRewardSystem>().CalculateRewardTOFromTemplate(box.get());
  Ask<UserProfileIcons>().Cmd_Unlock(3, nullptr, nullptr, RewardSource::Unknown);
  const int gems = Gems();
  Ask<IRewardSystem>().AddRewardFromTO(*stored, nullptr)->Complete();
  EXPECT_EQ(Gems(), gems + 7);
}

TEST_F(CosmeticsTest, ACardAndATrackSkinThatLeaveTheGameAreReplaced) {
  auto& skins = *game->root.GetDb<liveopstrackskinconfig::LiveOpsTrackSkinConfig>();
  skins.TrackSkinSettings = New<liveopstrackskinconfig::LiveOpsTrackSkinSettings>(game->root);
  skins.TrackSkinSettings->defaultSkin_id = 1;
  for (std::uint32_t id : {1, 3}) {
    Ask<UserCallingCards>().Cmd_Unlock(id, nullptr, nullptr, RewardSource::Unknown);
    Ask<UserTrackSkins>().Cmd_Unlock(id, nullptr, nullptr, RewardSource::Unknown);
  }
  Ask<UserCallingCards>().Cmd_SetCallingCard(3);
  Ask<UserTrackSkins>().Cmd_SetGlobalTrackSkin(3);

  skins.LiveOpsTrackSkins.RemoveAt(2);
  game->root.GetDb<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>()->CallingCards.RemoveAt(2);
  RestartRules();
  Cmd_SettleLostRows(*profile);
  Ask<CosmeticRewardsSystem>().Cmd_ResolveCosmeticsRemoved();
  Ask<UserCallingCards>().Cmd_OnSessionStarted();
  EXPECT_EQ(Ask<UserPlayerVisuals>().CallingCard()->template_id, 1u);
  EXPECT_EQ(Ask<BaseSubProfile<model::PlayerTrackSkinsTO>>().Data().globalSkin_id, 1u);
  EXPECT_EQ(Ask<UserTransactions>().GetUnseenSteps<CosmeticRemovedTransactionStep>().size(), 2u);
}

// Otherwise each start would remove it and offer a replacement.
TEST_F(CosmeticsTest, AStartingCardThatHasLeftTheGameIsNotGiven) {
  auto& settings =
      game->root.GetDb<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>()->CallingCardSettings;
  if (!settings) settings = New<vantor::liveopscallingcardsconfig::LiveOpsCallingCardSettings>(game->root);
  settings->StartingCallingCards_id = {99, 2};
  Ask<UserCallingCards>().Cmd_AddStarting();
  EXPECT_EQ(Ask<UserCallingCards>().OwnedIds(), std::vector{2u});
}

TEST_F(CosmeticsTest, WhatThePlayerLacksMayReplaceWhatIsGone) {
  constexpr std::uint32_t spare = 5, other = 6;
  game->config->CosmeticSettings = New<config::CosmeticSettings>(game->root);
  game->config->CosmeticSettings->fallbackRewardTags_id = {spare};
  const auto tag = [](auto& rows) {
    rows[0].rewardTags_id = {other};
    rows[1].rewardTags_id = {other, spare};
    rows[2].rewardTags_id = {spare};
  };
  tag(game->root.GetDb<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>()->CallingCards);
  tag(game->root.GetDb<liveopsprofileiconconfig::LiveOpsProfileIconConfig>()->LiveOpsProfileIcons);
  tag(game->root.GetDb<liveopstrackskinconfig::LiveOpsTrackSkinConfig>()->LiveOpsTrackSkins);
  tag(game->root.GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>()->LiveOpsEmojis);

  auto& cosmetics = Ask<CosmeticRewardsSystem>();
  const auto ids = [](const auto& rows) {
    std::string text;
    for (const auto* row : rows) text += Concat(row->id, " ");
    return text;
  };
  EXPECT_EQ(ids(cosmetics.GetUnownedFallbackEmojis()), "2 3 ");
  EXPECT_EQ(ids(cosmetics.GetUnownedFallbackCallingCards()), "2 3 ");
  EXPECT_EQ(ids(cosmetics.GetUnownedFallbackTrackSkins()), "2 3 ");
  EXPECT_EQ(ids(cosmetics.GetUnownedFallbackProfileIcons()), "2 3 ");
  Ask<UserProfileIcons>().Cmd_Unlock(2, nullptr, nullptr, RewardSource::Unknown);
  EXPECT_EQ(ids(cosmetics.GetUnownedFallbackProfileIcons()), "3 ");
  EXPECT_EQ(Ask<UserProfileIcons>().GetTotalOwnedCount(), 1);

  auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  box->profileIcons_id = {2, 3};
  box->rewardTags_id = {spare};
  std::vector<DrovikItem*> rows;
  EXPECT_TRUE(cosmetics.IterateEligibleReward(*box, rows));
  std::string kinds;
  for (const DrovikItem* row : rows) kinds += Concat(row->Type().ShortName(), " ");
  EXPECT_EQ(kinds, "LiveOpsProfileIconTemplate CallingCardTemplate CallingCardTemplate LiveOpsEmojiTemplate "
                   "LiveOpsEmojiTemplate LiveOpsTrackSkinTemplate LiveOpsTrackSkinTemplate ");
}

TEST_F(CosmeticsTest, ABoxCountsTheEmojisThatItResolves) {
  const auto* emojis = game->root.GetDb<liveopsemojiconfig::LiveOpsEmojiConfig>();
  auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  EXPECT_EQ(LiveOpsConfigExtensions::GetNumberOfEmojiFromCosmeticGachaBoxRewardTemplate(emojis, nullptr), 0);
  EXPECT_EQ(LiveOpsConfigExtensions::GetNumberOfEmojiFromCosmeticGachaBoxRewardTemplate(emojis, box.get()), 0);
  box->emotes_id = {1, 3};
  EXPECT_EQ(LiveOpsConfigExtensions::GetNumberOfEmojiFromCosmeticGachaBoxRewardTemplate(emojis, box.get()), 2);
  auto old = New<config::EmojiTemplate>(game->root);
  old->id = 2;
  old->idLabel = "wave";
  EXPECT_EQ(LiveOpsConfigExtensions::MapLegacyEmojiToLiveOpsEmoji(emojis, old.get()), emojis->LiveOpsEmojis.ById(2));
  EXPECT_EQ(LiveOpsConfigExtensions::MapLegacyEmojiToLiveOpsEmoji(emojis, nullptr), nullptr);
  EXPECT_EQ(CosmeticRewardsSystem::ToRewardString(old.get()), "wave (2)");
  EXPECT_EQ(CosmeticRewardsSystem::ToRewardString(nullptr), "{ unsupported reward}");
}

}  // namespace

}  // namespace lumaro::logic
