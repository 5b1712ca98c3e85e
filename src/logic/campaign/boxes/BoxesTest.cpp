#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/boxes/UserGachaBoxes.h"
#include "logic/campaign/commands/CampaignBoxCommands.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/config/campaign.h"
#include "model/vantor.commands/campaign.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

namespace {

class BoxesTest : public PlayerTest {
 protected:
  BoxesTest() {
    game->AddRecordBoxes();
    CreateSlots();
  }
  void CreateSlots() {
    Ask<UserCases>().OnSessionStarted();
    Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  }
  using PlayerTest::Run;
  template <class TAudit> int Run(std::uint32_t slot) {
    auto audit = New<TAudit>(game->root);
    audit->slotTemplate_id = slot;
    return Run(audit);
  }
  std::string Slots() {
    std::string text;
    auto& boxes = Ask<CampaignGachaBoxesSystem>();
    for (const auto& slot : boxes.GetActiveSlots()) {
      auto left = boxes.GetAmountToSkip(*slot.template_(), clock->Now());
      text += text.empty() ? "" : " | ";
      if (!slot.gachaBox) text += Concat(slot.currentAmount, "/", slot.requiredAmount);
      else
        text += slot.gachaBox->box()->idLabel +
                (left.IsSuccess()    ? Concat(", ", left.Amount, " gems")
                 : slot.countingDown ? ", ready"
                                     : "");
    }
    return text;
  }
  void Win(std::uint32_t song) {
    auto won = New<config::BeatmapRewardTemplate>(game->root);
    won->Beatmap_id = song;
    Ask<IRewardSystem>().AddRewardFromTemplate(won.get(), nullptr)->Complete();
  }
  int Songs() { return int(profile->beatmaps->beatmaps.size()); }
  // Makes song 9 a hard one, and adds a case for such songs.
  Ptr<config::CaseTemplate> AddCaseForTheHardSong() {
    auto hard = New<config::BeatmapVariant>(game->root);
    hard->id = hard->Difficulty_id = 2;
    game->songs->BeatmapVariants.Add(hard);
    game->songs->Beatmaps.ById(9)->BeatmapVariantReference_id = 2;
    auto difficulty = New<config::SongDifficulty>(game->root);
    difficulty->id = 2;
    game->songs->SongDifficulties.Add(difficulty);
    auto card = New<config::CardTemplate>(game->root);
    card->id = card->difficulty_id = 2;
    game->config->Cards.Add(card);
    auto metal = New<config::CaseTemplate>(game->root);
    metal->id = metal->card_id = 2;
    metal->countRequiredToOpenCase = {10};
    game->config->CardBoxes.Add(metal);
    game->config->CaseSettings->allCardBoxes_id = {1, 2};
    return metal;
  }

  using Begin = commands::StartCountdownOnCampaignGachaBox_VexorAudit;
  using Open = commands::OpenCampaignGachaBox_VexorAudit;
  using Skip = commands::SkipOpeningOfCampaignGachaBox_VexorAudit;
  using Force = commands::PayToForceOpenCampaignGachaBox_VexorAudit;
};

TEST_F(BoxesTest, FromCoinsToSongs) {
  const struct {
    const char* what;
    std::function<int()> act;
    int expected;
    const char* slots;
    int songs;
  } steps[] = {
      {"two songs",
       [&] {
         Play(2);
         return 0;
       },
       0, "80/100 | 0/100", 1},
      {"the third fills a slot, and begins the next",
       [&] {
         Play(1);
         return 0;
       },
       0, "vinyl | 20/100", 1},
      {"nothing opens by itself", [&] { return Run<Open>(1); }, ErrorCodes::CampaignBox_InvalidState, "vinyl | 20/100",
       1},
      {"an empty slot cannot begin", [&] { return Run<Begin>(2); }, ErrorCodes::CampaignBox_NotReadyToCountdown,
       "vinyl | 20/100", 1},
      {"the countdown", [&] { return Run<Begin>(1); }, 0, "vinyl, 60 gems | 20/100", 1},
      {"15 minutes later",
       [&] {
         Wait(15);
         return Run<Open>(1);
       },
       ErrorCodes::CampaignBox_InvalidState, "vinyl, 45 gems | 20/100", 1},
      {"without gems", [&] { return Run<Skip>(1); }, ErrorCodes::CanNotAfford, "vinyl, 45 gems | 20/100", 1},
      {"an hour later",
       [&] {
         Wait(45);
         return 0;
       },
       0, "vinyl, ready | 20/100", 1},
      {"open", [&] { return Run<Open>(1); }, 0, "0/100 | 20/100", 2},
      {"more songs",
       [&] {
         Play(2);
         return 0;
       },
       0, "0/100 | vinyl", 2}};
  for (auto& step : steps) {
    Bytes before = Saved();
    ASSERT_EQ(step.act(), step.expected) << step.what;
    if (step.expected) EXPECT_EQ(Saved(), before) << step.what;
    EXPECT_EQ(Slots(), step.slots) << step.what;
    EXPECT_EQ(Songs(), step.songs) << step.what;
  }
}

TEST_F(BoxesTest, TheNextBoxShowsItsOwnPriceAtOnce) {
  auto hasHadABox = New<config::RequireCampaignBoxProgress>(game->root);
  hasHadABox->numBoxesAllocatedComparer = config::ComparisonOperator::GreaterThanOrEqual;
  hasHadABox->numBoxesAllocated = 1;
  auto price = New<config::RequirementAndValue>(game->root);
  price->value = 300;
  price->requirement = New<config::RequirementTemplate>(game->root);
  price->requirement->requirements.Add(hasHadABox);
  auto& prices = game->config->CampaignGachaBoxesSettings->startCountdownAmountList;
  prices[0].value = 80;
  prices.Add(price);
  Ask<UserCampaignGachaBoxSlots>().Cmd_SetRequiredForAnyEmptySlots();

  Play(1);
  EXPECT_EQ(Slots(), "40/80 | 0/80");
  Play(1);
  EXPECT_EQ(Slots(), "vinyl | 0/300");
}

TEST_F(BoxesTest, AnAdAlsoBringsTheBoxesForwardThatWaitForTheFirst) {
  game->SwitchOn(&config::FeatureFlagsConfig::AutoQueueEnabled_id);
  Play(5);  // two boxes, each with an hour
  const auto& slots = game->config->CampaignGachaBoxSlots;
  auto& boxes = Ask<CampaignGachaBoxesSystem>();
  const auto minutesLeft = [&](int slot) {
    return (boxes.GetCountdownEndTime(slots[slot]) - clock->Now()).TotalMinutes();
  };
  ASSERT_EQ(minutesLeft(1) - minutesLeft(0), 60);
  const double before = minutesLeft(1);
  boxes.Cmd_SpeedUpSlotFromVideoAd(slots[0], TimeSpan::FromMinutes(20));
  EXPECT_EQ(minutesLeft(1), before - 20);
}

TEST_F(BoxesTest, AFullSlotWhoseIdAnAuthorHasChangedIsQueued) {
  Play(3);
  model::CampaignGachaBoxSlotTO& full = profile->campaignGachaBoxSlots->slots[0];
  full.template_id = 999;
  game->SwitchOn(&config::FeatureFlagsConfig::AutoQueueEnabled_id);
  Ask<CampaignGachaBoxesSystem>().Cmd_SanitiseGachaBoxesIfNecessary();
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  EXPECT_EQ(full.template_id, game->config->CampaignGachaBoxSlots[0].id);
  EXPECT_TRUE(full.countingDown);
}

TEST_F(BoxesTest, GemsBuyTimeAndCardsMakeSongs) {
  GiveGems(150);
  Play(5);
  ASSERT_EQ(Slots(), "vinyl | vinyl");
  ASSERT_EQ(Run<Begin>(1), 0);
  EXPECT_EQ(Run<Begin>(2), ErrorCodes::CampaignBox_NotReadyToCountdown) << "one at a time";
  Wait(20);
  EXPECT_EQ(Run<Force>(1), ErrorCodes::CampaignBox_CantSkip) << "it counts down already";
  EXPECT_EQ(Run<Skip>(1), 0);
  EXPECT_EQ(Gems(), 110) << "40 minutes";
  EXPECT_EQ(Run<Force>(2), 0);
  EXPECT_EQ(Gems(), 50) << "the whole hour";
  EXPECT_EQ(Songs(), 3);

  EXPECT_EQ(Ask<UserGachaBoxes>().GetNextGachaBox()->box()->idLabel, "cards") << "every third box";
  Play(3);
  EXPECT_EQ(Slots(), "cards | 20/100");
  ASSERT_EQ(Run<Begin>(1), 0);
  Wait(60);
  EXPECT_EQ(Run<Open>(1), 0);
  EXPECT_EQ(Songs(), 4) << "three cards open their case";
  const auto claims = Ask<UserTransactions>().GetSteps<CardsClaimedTransactionStep>();
  ASSERT_EQ(claims.size(), 1u);
  EXPECT_EQ(claims[0]->ChosenOption()->count, 3);
}

// The ids of slots are arbitrary numbers.
TEST_F(BoxesTest, AFullSlotIsWorthSomethingWhenItsSongsAreWonElsewhere) {
  constexpr std::uint32_t first = 4'000'000'000;
  game->config->CampaignGachaBoxSlots[0].id = first;
  game->config->CampaignGachaBoxesSettings->slots_id = {first, 2};
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  for (auto whenFilled :
       {config::GachaBoxPopulationSettingType::WhenOpened, config::GachaBoxPopulationSettingType::WhenCreated}) {
    SCOPED_TRACE(EnumName(whenFilled));
    game->config->GachaBoxTemplates[0].PopulationSetting = whenFilled;
    StartOver();
    CreateSlots();
    Play(5);
    ASSERT_EQ(Run<Begin>(first), 0);
    Wait(60);
    for (std::uint32_t song = 2; song <= 8; ++song) Win(song);
    EXPECT_EQ(Slots(), "vinyl, ready | vinyl") << "one song is left";
    EXPECT_EQ(Run<Open>(first), 0);
    EXPECT_EQ(Songs(), 9);
    Play(3);
    EXPECT_EQ(Slots(), "0/100 | vinyl") << "no song is left for another box";
    ASSERT_EQ(Run<Begin>(2), 0);
    Wait(60);
    EXPECT_EQ(Run<Open>(2), 0);
    EXPECT_EQ(Gems(), 7) << "what the content gives in place of a song";
    EXPECT_EQ(Slots(), "0/100 | 0/100");
  }
}

TEST_F(BoxesTest, AFullSlotIsWorthSomethingWhenAnUpdateRemovesItsKindOfBox) {
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  Play(3);
  for (std::uint32_t song = 2; song <= 9; ++song) Win(song);
  profile->campaignGachaBoxSlots->slots[0].gachaBox->box_id = 999;
  const auto unseen = [this] { return Ask<UserTransactions>().GetUnseenSteps<CurrencyTransactionStep>().size(); };
  const std::size_t unseenBefore = unseen();
  Ask<CampaignGachaBoxesSystem>().Cmd_SanitiseGachaBoxesIfNecessary();
  EXPECT_EQ(Slots(), "0/100 | 20/100");
  EXPECT_EQ(Gems(), 7);
  EXPECT_EQ(unseen(), unseenBefore + 1) << "the home screen presents it";
}

// The player got the box when its kind still held cards, and has not opened it.
TEST_F(BoxesTest, ABoxKeepsItsKindWhenAnUpdatePutsSongsIntoIt) {
  Play(3);
  profile->campaignGachaBoxSlots->slots[0].gachaBox->beatmapSelection = nullptr;
  game->config->GachaBoxSettings->GachaBoxPriority_id = {2};
  Ask<CampaignGachaBoxesSystem>().Cmd_SanitiseGachaBoxesIfNecessary();
  EXPECT_EQ(Slots(), "vinyl | 20/100");
  ASSERT_EQ(Run<Begin>(1), 0);
  Wait(60);
  EXPECT_EQ(Run<Open>(1), 0);
  EXPECT_EQ(Songs(), 2);
}

TEST_F(BoxesTest, TheFirstOfTwoBoxesForWishesGivesTheLastSong) {
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  game->FillVinylWithWishes();
  StartOver();
  CreateSlots();
  Play(5);
  for (std::uint32_t song = 2; song <= 8; ++song) Win(song);
  auto like = New<commands::UpdateLikedBeatmaps_VexorAudit>(game->root);
  like->toAdd_id = {9};
  ASSERT_EQ(Run(like), 0);
  for (std::uint32_t slot : {1, 2}) {
    ASSERT_EQ(Run<Begin>(slot), 0);
    Wait(60);
    EXPECT_EQ(Run<Open>(slot), 0) << slot;
    EXPECT_EQ(Songs(), 9);
  }
  EXPECT_EQ(Gems(), 7) << "from the second";
}

// The player starts to buy the last song in the store, and then cancels.
TEST_F(BoxesTest, ACancelledPurchaseCostsNoBox) {
  Play(5);
  for (std::uint32_t song = 2; song <= 8; ++song) Win(song);
  const std::string before = Slots();
  const Ptr<model::IAPPurchaseData> purchase = BeginToPayFor(9);
  Ask<PurchasingRefresher>().RefreshAfterChangingAllocation();
  EXPECT_EQ(Slots(), before);
  EXPECT_EQ(Run<Begin>(1), 0);
  Wait(60);
  EXPECT_EQ(Run<Open>(1), ErrorCodes::CampaignBox_NoSongsLeft) << "for now, the song belongs to the purchase";
  Ask<UserPurchasingV2>().Cmd_UntrackPurchase(purchase->id);
  Ask<PurchasingRefresher>().RefreshAfterChangingAllocation();
  EXPECT_EQ(Run<Open>(1), 0);
  EXPECT_EQ(Songs(), 9);
}

// The box holds three cards for easy songs, or two cards of each of two kinds. But only a hard song is left.
TEST_F(BoxesTest, ABoxWithCardsOfAFinishedKindGivesAsManyOthers) {
  game->config->GachaBoxSettings->GachaBoxPriority_id = {2};
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 2;
  game->config->CaseSettings->cardRewardPrimaryReplacement_id = 2;
  const Ptr<config::CaseTemplate> metal = AddCaseForTheHardSong();
  config::GachaBoxTemplate& box = *game->config->GachaBoxTemplates.ById(2);
  box.PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  config::CardPickerTemplate& twoKinds = *game->config->CardPickers.ById(1);
  twoKinds.cardsMin = twoKinds.cardsMax = twoKinds.numCardTypes = 2;
  for (const int cards : {3, 2}) {
    if (cards == 2) box.DropCards->fixedCards.Clear();
    StartOver();
    CreateSlots();
    Play(3);
    for (std::uint32_t song = 2; song <= 8; ++song) Win(song);
    ASSERT_EQ(Run<Begin>(1), 0);
    Wait(60);
    EXPECT_EQ(Run<Open>(1), 0);
    EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(metal.get()), cards);
  }
}

TEST_F(BoxesTest, ABoxCanHoldHardSongsOnly) {
  AddCaseForTheHardSong();
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  game->config->GachaBoxTemplates.ById(1)->BeatmapPicker->SelectionGroups[0].DifficultyModes_id = {2};
  StartOver();
  CreateSlots();
  Play(3);
  EXPECT_EQ(profile->campaignGachaBoxSlots->slots[0].gachaBox->beatmapSelection->beatmaps_id, std::vector{9u});
}

TEST_F(BoxesTest, ABoxCanHaveItsOwnChoiceOfCards) {
  AddCaseForTheHardSong();
  for (config::CaseTemplate& each : game->config->CardBoxes) each.pickWeight = 1;
  auto usual = New<config::CardPickerTemplate>(game->root);
  usual->id = 2;
  usual->pickWeight = usual->cardsMin = usual->cardsMax = usual->numCardTypes = 1;
  game->config->CardPickers.Add(usual);
  game->config->CaseSettings->cardPickers_id = {2};
  config::CardPickerTemplate& own = *game->config->CardPickers.ById(1);
  own.cardsMin = own.cardsMax = own.numCardTypes = 2;
  own.allowChoice = true;
  game->config->GachaBoxSettings->GachaBoxPriority_id = {2};
  game->config->GachaBoxTemplates.ById(2)->DropCards->fixedCards.Clear();
  StartOver();
  CreateSlots();
  Play(3);
  ASSERT_EQ(Run<Begin>(1), 0);
  Wait(60);
  EXPECT_EQ(Run<Open>(1), 0);
  const auto boxes = Ask<UserTransactions>().GetSteps<GachaBoxTransactionStep>();
  ASSERT_EQ(boxes.size(), 1u);
  EXPECT_TRUE(boxes[0]->GachaBox()->cardSelection->needsToChoose);
  EXPECT_EQ(boxes[0]->GachaBox()->cardSelection->cardOptions.size(), 2u);
}

TEST_F(BoxesTest, OnlyFullSlotsKeepThePlayerFromASong) {
  game->config->Config->HardGateEnabled = true;
  game->config->CampaignGachaBoxesSettings->hardGateValidationEnabled = true;
  Play(5);  // the first slot is full after three songs
  EXPECT_EQ(Run(Start(*game, 1, "play")), ErrorCodes::HardGated) << Slots();
}

TEST_F(BoxesTest, TheWholeWaitMustBePaidFor) {
  const config::CampaignGachaBoxSlotTemplate& slot = game->config->CampaignGachaBoxSlots[0];
  GiveGems(59);
  Play(3);
  auto& boxes = Ask<CampaignGachaBoxesSystem>();
  EXPECT_FALSE(boxes.CanAffordSkip(slot, clock->Now())) << "it does not count down yet";
  ASSERT_EQ(Run<Begin>(1), 0);
  EXPECT_FALSE(boxes.CanAffordSkip(slot, clock->Now()));
  GiveGems(1);
  EXPECT_TRUE(boxes.CanAffordSkip(slot, clock->Now()));
}

TEST_F(BoxesTest, DevelopersLetCasesTakeMoreCards) {
  auto& cases = Ask<CasesSystem>();
  config::CaseTemplate& jazz = game->config->CardBoxes[0];
  cases.DebugTesting_SetAll_CanAddMoreCards(std::vector<config::CaseTemplate*>());
  EXPECT_FALSE(cases.GetOrCreateUnlockData(&jazz)->CanAddMoreCards);
  cases.DebugTesting_SetAll_CanAddMoreCards({});
  EXPECT_TRUE(cases.GetOrCreateUnlockData(&jazz)->CanAddMoreCards);
}

}  // namespace

}  // namespace lumaro::logic
