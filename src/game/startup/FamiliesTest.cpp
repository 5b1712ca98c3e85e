#include "core/logging/LogRing.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/elements/RewardElement.h"
#include "game/frontend/rewards/elements/RewardLook.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/StoredRewardKind.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/transactions/TransactionStepsMapping.h"

namespace lumaro {

namespace {

using Names = std::vector<std::string>;

// Returns the classes derived from TBase for which isServed returns false, except those in `except`.
template <class TBase> Names KindsWithout(
    const std::function<bool(const TypeInfo&)>& isServed, const Names& except = {}) {
  Names names;
  for (const TypeInfo* kind : TBase::info.family->subTypes) {
    const std::string name(kind->ShortName());
    const bool isExcepted = kind == &TBase::info || name.starts_with("Unknown") || std::ranges::count(except, name) > 0;
    if (!isExcepted && !isServed(*kind)) names.push_back(name);
  }
  return names;
}

const Names kAuditsWithoutCommand = {"SetPerfectPlusColourOverride_VexorAudit"};  // the game no longer sends it

const Names kRequirementsWithoutHandler = {
    "RequireInteractionTypeNotSeen",  // the game no longer checks it
    "RequireShowdown",                // the game no longer checks it
};

const Names kStepsWithoutPresenter = {
    "SeasonLevelIncreaseTransactionStepTO",  // no code adds this step
    "VenueUnlockedTransactionStepTO",        // the star road shows it
};

const Names kStoredRewardsWithoutUse = {"GradeAchievedRewardTO"};  // no code stores it

const Names kRewardsGivenFromTheirRecord = {"FeaturedSongRewardTemplate"};  // its song must be drawn first

// No list shows these: the shop, the star road and the season have their own pictures and texts for them.
const Names kRewardsWithoutPicture = {
    "FeaturedSongRewardTemplate", "VenueRewardTemplate", "SeasonPremiumPassRewardTemplate", "SeasonLevelRewardTemplate",
    "LiveOpsBundleRewardTemplate"};

class FamiliesTest : public RewardsTest {
 protected:
  // Makes a reward that refers to the first row of each table that it needs. It has an amount of 1, or lasts a second.
  Reward MakeReward(const TypeInfo& kind) {
    Ptr<ProtoItem> reward = RecordMaker::MakeOne(kind, Content().Root());
    for (const FieldInfo& field : kind.fields) {
      char* value = reinterpret_cast<char*>(reward.get()) + field.offset;
      if (field.form != FieldForm::Single) continue;
      if (field.kind == FieldKind::Int32) *reinterpret_cast<std::int32_t*>(value) = 1;
      if (field.kind == FieldKind::Int64) *reinterpret_cast<std::int64_t*>(value) = 1000;
      if (field.kind == FieldKind::UInt32 && field.item)
        *reinterpret_cast<std::uint32_t*>(value) = FirstRow(*field.item);
    }
    return Cast<config::BaseRewardTemplate>(reward.get());
  }

 private:
  std::uint32_t FirstRow(const TypeInfo& row) {
    for (const Ptr<DrovikDatabase>& database : Content().Root().GetDbs())
      for (const FieldInfo& field : database->Type().fields) {
        if (field.item != &row || !(field.flags & TableOfRows)) continue;
        const auto& table = *reinterpret_cast<const AnyTable*>(reinterpret_cast<char*>(database.get()) + field.offset);
        if (!table.empty()) return IdOf<std::uint32_t>(*table.Item(0).Get());
      }
    throw Error(Concat("There is no table of ", row.name));
  }
};

// Every new class of these families also needs code. Without it, a requirement counts as met, and an action does
// nothing.
TEST_F(FamiliesTest, EveryKindOfRecordHasItsCode) {
  const logic::VexorGameSetup setup({}, New<FixedClock>(DateTime()));
  const logic::CommandsRegistry& registry = setup.GetCommandsRegistry();
  const auto hasAuditCommand = [&](const TypeInfo& kind) { return registry.GetAuditCommand(&kind) != nullptr; };
  const auto hasRpcCommand = [&](const TypeInfo& kind) { return registry.GetRpcCommand(&kind) != nullptr; };
  const auto hasHandler = [&](const TypeInfo& kind) { return Ask<logic::Requirements>().HasHandler(kind); };
  const auto hasRunner = [&](const TypeInfo& kind) { return Ask<ActionsSystem>().HasRunner(kind); };
  const auto hasPresenter = [&](const TypeInfo& kind) {
    const Ptr<ProtoItem> stored = RecordMaker::MakeOne(kind, Ask<config::GameConfig>().Root());
    const auto step =
        New<logic::TransactionStepsMapping>()->CreateStepFromTO(*Cast<model::BaseTransactionStepTO>(stored.get()));
    return step && Ask<GenericRewardProcess>().CanShow(*step);
  };

  EXPECT_EQ(KindsWithout<logic::VexorCmdAudit>(hasAuditCommand, kAuditsWithoutCommand), Names{});
  EXPECT_EQ(KindsWithout<logic::VexorRpcRequest>(hasRpcCommand), Names{});
  EXPECT_EQ(KindsWithout<config::RequirementItem>(hasHandler, kRequirementsWithoutHandler), Names{});
  EXPECT_EQ(KindsWithout<config::BaseActionTemplate>(hasRunner), Names{});
  EXPECT_EQ(KindsWithout<model::BaseTransactionStepTO>(hasPresenter, kStepsWithoutPresenter), Names{});
}

TEST_F(FamiliesTest, EveryKindOfRewardIsGivenStoredAndShown) {
  RewardElement& element = *Build("Managed/rewards/RewardWithLine").GetComponentInChildren<RewardElement>();
  const auto isGiven = [&](const TypeInfo& kind) {
    Logger::Clear();
    Give({MakeReward(kind)});
    return std::ranges::none_of(Logger::Ring()->GetLatestLines(1000), [](const LogEntry& line) {
      return line.message.starts_with("Unknown BasicTemplateRewardTO");
    });
  };
  const auto isStored = [&](const TypeInfo& kind) {
    return Ask<logic::IRewardSystem>().CalculateRewardTOFromTemplate(MakeReward(kind).get()) != nullptr;
  };
  const auto isValid = [&](const TypeInfo& kind) {
    const Reward reward = MakeReward(kind);
    return logic::BaseRewardTemplateExtensions::IsValid(reward.get()) &&
           logic::BaseRewardTemplateExtensions::GetAmount(reward.get()) > 0;
  };
  const auto hasText = [&](const TypeInfo& kind) {
    return !Ask<RewardElementTexts>().GetShortText(MakeReward(kind).get()).empty();
  };
  const auto hasPicture = [&](const TypeInfo& kind) {
    element.Setup(MakeReward(kind).get());
    Wait(0.1f);
    return FindAll("Reward/Picture/Other").empty();
  };
  const auto isKnown = [](const TypeInfo& kind) { return logic::RewardKind::Find(kind) != nullptr; };
  const auto hasLook = [](const TypeInfo& kind) { return RewardLook::Find(kind) != nullptr; };
  const auto isKnownRecord = [](const TypeInfo& kind) { return logic::StoredRewardKind::Find(kind) != nullptr; };
  using Any = config::BaseRewardTemplate;
  EXPECT_EQ(KindsWithout<Any>(isKnown), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasLook), Names{});
  EXPECT_EQ(KindsWithout<model::BaseRewardTO>(isKnownRecord, kStoredRewardsWithoutUse), Names{});
  EXPECT_EQ(KindsWithout<Any>(isGiven, kRewardsGivenFromTheirRecord), Names{});
  EXPECT_EQ(KindsWithout<Any>(isStored), Names{});
  EXPECT_EQ(KindsWithout<Any>(isValid), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasText, kRewardsWithoutPicture), Names{});
  EXPECT_EQ(KindsWithout<Any>(hasPicture, kRewardsWithoutPicture), Names{});
}

}  // namespace

}  // namespace lumaro
