#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/session/BeatmapAndSongRemovalResolver.h"
#include "model/config/flags.h"

namespace lumaro::logic {

namespace {

// Songs 1 to 4 have a harder chart, 6 to 9. The player has earned all four, and each box holds one of them.
class DeluxeBoxesTest : public PlayerTest {
 protected:
  static constexpr std::uint32_t kPairs = 4, kFirstDeluxe = 6;

  DeluxeBoxesTest() {
    game->AddRecordBoxes();
    game->SwitchOn(&config::FeatureFlagsConfig::DeluxeModeEnabled_id);
    game->config->DeluxeModeSettings = New<config::DeluxeModeSettings>(game->root);
    game->config->DeluxeModeSettings->RequiredGradeToUnlockDeluxeBeatmap_id = 1;
    auto harder = New<config::BeatmapVariant>(game->root);
    harder->id = 2;
    harder->BeatmapType = config::BeatmapVariantType::Promode;
    game->songs->BeatmapVariants.Add(harder);
    profile->beatmaps->beatmaps.Clear();
    for (std::uint32_t pair = 0; pair < kPairs; ++pair) AddPair(pair + 1, pair + kFirstDeluxe);
    config::GachaBoxTemplate& vinyl = game->config->GachaBoxTemplates[0];
    config::BeatmapPickerSelectionGroupTemplate& group = vinyl.BeatmapPicker->SelectionGroups[0];
    group.AvailableSongs = false;
    group.DeluxeSongs = true;
    group.BeatmapCount = 1;
  }
  void AddPair(std::uint32_t usual, std::uint32_t deluxe) {
    auto meta = New<config::SongMetaTemplate>(game->root);
    meta->id = usual;
    game->songs->SongMetas.Add(meta);
    BeatmapTemplate& harder = *game->songs->Beatmaps.ById(deluxe);
    harder.BeatmapVariantReference_id = 2;
    harder.availability = config::BeatmapAvailability::OutsideCampaign;
    game->songs->Beatmaps.ById(usual)->Song()->SongMeta_id = harder.Song()->SongMeta_id = usual;
    auto owned = New<model::BeatmapTO>(game->root);
    owned->template_id = usual;
    owned->Version = 1;
    owned->HighestGrade_id = 3;
    profile->beatmaps->beatmaps.Add(owned);
  }
};

TEST_F(DeluxeBoxesTest, AWonSongIsReplacedInItsBoxAlikeInTheGameAndOnTheServer) {
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  Play(3);
  const Bytes before = Saved();
  const auto win = [&] {
    const Ptr<model::GachaBoxTO>& box = profile->campaignGachaBoxSlots->slots[0].gachaBox;
    BeatmapTemplate& song = *box->beatmapSelection->beatmaps().at(0);
    Ask<UnlockSongProcess>().Cmd_UnlockSong(song, config::BeatmapRewardSource(), nullptr, nullptr);
    EXPECT_NE(box->beatmapSelection->beatmaps().at(0), &song);
    return Saved();
  };
  ASSERT_EQ(Ask<DeluxeBeatmaps>().UnlockableDeluxeBeatmaps().size(), kPairs) << "the game has shown them";
  const Bytes inGame = win();
  profile = FromBytes<MyProfileTO>(before, game->root);
  RestartRules();
  EXPECT_EQ(inGame, win()) << "the server makes its rules anew for each call";
}

TEST_F(DeluxeBoxesTest, NoneCanBeWonWhileTheyAreSwitchedOff) {
  game->config->FeatureFlags->DeluxeModeEnabled_id = "";
  EXPECT_TRUE(Ask<DeluxeBeatmaps>().UnlockableDeluxeBeatmaps().empty());
  Play(1);
  EXPECT_TRUE(Ask<DeluxeBeatmaps>().UnlockableDeluxeBeatmaps().empty());
}

TEST_F(DeluxeBoxesTest, ASongThatLeavesTheGameIsReplacedInAnOpenedBox) {
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  Play(3);
  const Ptr<model::GachaBoxTO> box = DeepCopy(*profile->campaignGachaBoxSlots->slots[0].gachaBox);
  const Ref<Transaction> opened = Ask<IRewardSystem>().CreateTransaction(RewardSource::CampaignGachaBox);
  opened->AddStep(New<GachaBoxTransactionStep>(box, nullptr));
  opened->Complete();
  const BeatmapTemplate* gone = box->beatmapSelection->beatmaps().at(0);
  gone->Song()->LegalState = config::LegalState::Internal;
  RestartRules();
  Ask<DiContainer>().Create<BeatmapAndSongRemovalResolver>()->ResolveBeatmapsRemoved();
  const auto boxes = Ask<UserTransactions>().GetSteps<GachaBoxTransactionStep>();
  ASSERT_EQ(boxes.size(), 1u);
  const std::vector<BeatmapTemplate*> songs = boxes[0]->GachaBox()->beatmapSelection->beatmaps();
  ASSERT_EQ(songs.size(), 1u);
  EXPECT_NE(songs[0], gone);
  EXPECT_EQ(GetBeatmapType(songs[0]), config::BeatmapVariantType::Promode);
}

TEST_F(DeluxeBoxesTest, ThereAreNotMoreBoxesThanDeluxeSongs) {
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  for (std::uint32_t song = kFirstDeluxe; song < kFirstDeluxe + kPairs - 1; ++song)
    Ask<UnlockSongProcess>().Cmd_UnlockSong(
        *game->songs->Beatmaps.ById(song), config::BeatmapRewardSource(), nullptr, nullptr);
  Play(6);
  const auto& slots = profile->campaignGachaBoxSlots->slots;
  EXPECT_TRUE(slots[0].gachaBox);
  EXPECT_EQ(slots[1].currentAmount, 0) << "one song is left, and the first box holds it";
}

TEST_F(DeluxeBoxesTest, FullSlotsOutliveTheLastDeluxeSong) {
  game->config->GachaBoxSettings->GachaBoxPriority_id = {1};
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  auto& boxes = Ask<CampaignGachaBoxesSystem>();
  boxes.OnSessionStarted();
  Play(6);
  for (std::uint32_t song = kPairs + 1; song < kFirstDeluxe + kPairs; ++song)
    Ask<UnlockSongProcess>().Cmd_UnlockSong(
        *game->songs->Beatmaps.ById(song), config::BeatmapRewardSource(), nullptr, nullptr);
  const int songs = int(profile->beatmaps->beatmaps.size());
  int expectedGems = Gems();
  for (const config::CampaignGachaBoxSlotTemplate& slot : game->config->CampaignGachaBoxSlots) {
    ASSERT_TRUE(boxes.GetGachaBox(slot)) << slot.id;
    EXPECT_TRUE(boxes.HasContent(slot)) << slot.id;
    EXPECT_TRUE(boxes.Cmd_ClaimGachaBoxSlot(slot, nullptr).IsSuccess()) << slot.id;
    EXPECT_EQ(Gems(), expectedGems += 7) << slot.id;
  }
  EXPECT_EQ(int(profile->beatmaps->beatmaps.size()), songs);
}

}  // namespace

}  // namespace lumaro::logic
