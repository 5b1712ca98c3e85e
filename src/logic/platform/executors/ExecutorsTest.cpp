#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/executors/BatchContextExtensions.h"
#include "logic/platform/executors/VexorClientV2.h"
#include "logic/platform/shadow/VexorShadowValidator.h"

namespace lumaro::logic {

namespace {

class SameBytes final : public Object, public IVexorValidator {
  bool Validate(const DrovikItem& profile, const DrovikItem& other, const OnInvalid&) override {
    return ToBytes(profile) == ToBytes(other);
  }
};

// A player with 30 gems. Every audit is logged, and also run on a second profile.
class ExecutorsTest : public RulesTest {
 protected:
  ExecutorsTest() {
    game->Config().ProcessHeadersAsClient = true;
    context = game->NewContext(game->NewProfile());
    Gems().Increase(game->gems.get(), 30, nullptr);
    Ref<IVexorExecutor> chain = New<VexorAuditMonitor>(/*failOnActive=*/true, New<VexorCmdExecutor>());
    chain = New<VexorShadowValidator>(
        /*failOnActive=*/true, New<VexorShadowClock>(), New<VexorContextFactory>(game, game->external),
        DeepCopy(context->BaseProfileTO()), New<SameBytes>(), chain);
    client = New<VexorClientV2>(context, New<VexorAuditLogger>(history, chain));
  }
  UserCurrencies& Gems() { return *context->DiContainer()->Resolve<UserCurrencies>(); }
  int PayToContinue(int retryCount) {
    Ptr<VexorCmdAudit> audit = Continue(*game, 1, retryCount);
    audit->set_timestamp(clock->Now());
    try {
      client->Execute(*audit);
      return 0;
    } catch (const VexorResultFailure& failure) {
      return failure.ErrorCode;
    }
  }

  Ref<SmallGame> game = New<SmallGame>(clock);
  Ref<VexorContext> context;
  Ref<VexorAuditHistory> history = New<VexorAuditHistory>();
  Ref<VexorClientV2> client;
};

TEST_F(ExecutorsTest, ARefusalIsThrownAndLogged) {
  EXPECT_EQ(PayToContinue(1), 0);
  EXPECT_EQ(PayToContinue(2), ErrorCodes::CanNotAfford);
  EXPECT_EQ(Gems().ActualHardCurrencyAmount(), 20);
  ASSERT_EQ(history->Audits().size(), 2u);
  EXPECT_EQ(history->Audits()[1].Result.Error, ErrorCodes::CanNotAfford);
}

TEST_F(ExecutorsTest, AChangeOutsideOfACommandIsFound) {
  Gems().Increase(game->gems.get(), 1, nullptr);
  EXPECT_EQ(PayToContinue(1), VexorErrorCodes::ShadowValidationFailed);
}

TEST_F(ExecutorsTest, TheServerAnswersOnceAlsoWhenItsCallerThrows) {
  auto request = New<EndBattleRequest>(game->root);
  request->set_timestamp(clock->Now());
  const Ptr<DrovikItem> serversProfile = DeepCopy(context->BaseProfileTO());
  ASSERT_EQ(context->CmdsExecuter().ExecuteRpcRequest(*context, *request).Error, 0);
  int answers = 0;
  const ServerExecutorUtils::ResultCallback throwing{
      game, [&](const VexorResultWithEvents&) {
        ++answers;
        throw Error("the connection is gone");
      }};
  EXPECT_THROW(ServerExecutorUtils(game, game->external.get()).ExecuteRpc(*serversProfile, *request, throwing), Error);
  EXPECT_EQ(answers, 1);
}

TEST(ErrorCodes, HaveNames) {
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(ErrorCodes::CanNotAfford), "CanNotAfford");
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(VexorErrorCodes::ExceptionWasThrown), "ExceptionWasThrown");
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(-123), "");
}

TEST(BatchContext, IsTheSameUnderTheSameVersions) {
  auto context = New<BatchContextExtensions::Context>();
  context->LogicVersion = 7;
  auto version = New<std::remove_cvref_t<decltype(context->ConfigVersions[0])>>();
  version->name = "game";
  version->version = "12";
  context->ConfigVersions.Add(version);
  EXPECT_EQ(BatchContextExtensions::ToString(*context), "LogicVersion: 7, game: 12");
  const auto other = DeepCopy(*context);
  EXPECT_TRUE(BatchContextExtensions::Equals(*context, *other));
  version->version = "13";
  EXPECT_FALSE(BatchContextExtensions::Equals(*context, *other));
}

TEST_F(ExecutorsTest, TheServerRunsTheAuditOfARequest) {
  vexor::rpcs::ExecuteVexorAuditReq request;
  const ServerExecutorUtils server(game, game->external.get());
  const Ptr<DrovikItem> profile = DeepCopy(context->BaseProfileTO());
  EXPECT_THROW((void)server.ExecuteAuditRequest(*profile, request), MissingArgumentError);
  request.audit = Continue(*game, 1, 1);
  request.audit->set_timestamp(clock->Now());
  ASSERT_EQ(PayToContinue(1), 0);  // on this profile
  const VexorResultWithEvents paid = server.ExecuteAuditRequest(*profile, request);
  EXPECT_EQ(paid.Result.ErrorMessage, "");
  EXPECT_FALSE(paid.Events.empty());
}

TEST(AuditProtection, RefusesWhatRunsOutsideOfAnAudit) {
  auto state = New<VexorAuditState>();
  const VexorAuditProtection protection(/*enabled=*/true, state), off(/*enabled=*/false, state);
  EXPECT_THROW(protection.Assert(), InvalidOperationError);
  EXPECT_NO_THROW(off.Assert());
  for (auto setActive : {&VexorAuditState::SetRunningAuditActive, &VexorAuditState::SetCheckingAuditActive}) {
    ((*state).*setActive)(true);
    EXPECT_NO_THROW(protection.Assert());
    ((*state).*setActive)(false);
    EXPECT_THROW(protection.Assert(), InvalidOperationError);
  }
}

TEST(EventDispatcher, AsksForWhatIsHeard) {
  const auto hearing = New<VexorEventDispatcher>(New<ListVexorEventDispatcher>());
  const auto deaf = New<VexorEventDispatcher>(New<StubVexorEventDispatcher>());
  EXPECT_TRUE(hearing->HasListener<RhythmGameEndedEvent>());
  EXPECT_FALSE(deaf->HasListener<RhythmGameEndedEvent>());
  deaf->SetCapturing(EventCapture::Of<RhythmGameEndedEvent>());
  EXPECT_TRUE(deaf->HasListener<RhythmGameEndedEvent>()) << "a command's caller waits for it";
  EXPECT_FALSE(deaf->HasListener<VenueUnlockedEvent>());
}

TEST(VexorResult, KeepsItsCodeUnderAnotherMessage) {
  const VexorResult failure = VexorResult::CreateFail(7, "why").WithErrorMessage("because");
  EXPECT_EQ(failure.Error, 7);
  EXPECT_EQ(failure.ErrorMessage, "because");
}

}  // namespace

}  // namespace lumaro::logic
