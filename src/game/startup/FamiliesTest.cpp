#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/requirements/Requirements.h"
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

using FamiliesTest = GameTest;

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

}  // namespace

}  // namespace lumaro
