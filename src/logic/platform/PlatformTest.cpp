#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/ServerExecutorUtils.h"
#include "logic/platform/VexorAuditState.h"
#include "logic/platform/VexorErrorCodes.h"
#include "logic/platform/VexorEventDispatcher.h"

namespace lumaro::logic {

namespace {

// A player with 30 gems, and the server's copy of the profile.
class ServerExecutorTest : public RulesTest {
 protected:
  ServerExecutorTest() {
    game->Config().ProcessHeadersAsClient = true;
    context = game->NewContext(game->NewProfile());
    context->DiContainer()->Resolve<UserCurrencies>()->Increase(game->gems.get(), 30, nullptr);
  }

  Ref<SmallGame> game = New<SmallGame>(clock);
  Ref<VexorContext> context;
};

TEST_F(ServerExecutorTest, AnswersOnceAlsoWhenItsCallerThrows) {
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

TEST_F(ServerExecutorTest, AMissingResponseIsAFailure) {
  auto request = New<EndBattleRequest>(game->root);
  request->set_timestamp(clock->Now());
  ResponseCallback answer;
  *EndBattleCommand::waiting = &answer;
  int error = 0;
  ServerExecutorUtils(game, game->external.get())
      .ExecuteRpc(context->BaseProfileTO(), *request,
                  {game, [&](const VexorResultWithEvents& result) { error = result.Result.Error; }});
  answer(VexorResponseResult());
  EXPECT_EQ(error, VexorErrorCodes::ExceptionWasThrown);
}

TEST_F(ServerExecutorTest, RunsTheAuditOfARequest) {
  vexor::rpcs::ExecuteVexorAuditReq request;
  const ServerExecutorUtils server(game, game->external.get());
  const Ptr<DrovikItem> profile = DeepCopy(context->BaseProfileTO());
  EXPECT_EQ(server.ExecuteAuditRequest(*profile, request).Result.Error, VexorErrorCodes::ExceptionWasThrown);
  request.audit = Continue(*game, 1, 1);
  request.audit->set_timestamp(clock->Now());
  ASSERT_EQ(context->CmdsExecuter().Execute(*context, *DeepCopy(request.audit)).Error, 0) << "on the phone";
  const VexorResultWithEvents paid = server.ExecuteAuditRequest(*profile, request);
  EXPECT_EQ(paid.Result.ErrorMessage, "");
  EXPECT_FALSE(paid.Events.empty());
}

TEST(ErrorCodes, HaveNames) {
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(ErrorCodes::CanNotAfford), "CanNotAfford");
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(VexorErrorCodes::ExceptionWasThrown), "ExceptionWasThrown");
  EXPECT_EQ(ErrorCodeToNameExtractor::FindNameFromCode(-123), "");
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
