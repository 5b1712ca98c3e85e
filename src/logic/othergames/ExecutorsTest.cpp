#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/othergames/BatchContextExtensions.h"
#include "logic/othergames/VexorClientV2.h"
#include "logic/othergames/VexorShadowValidator.h"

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

}  // namespace

}  // namespace lumaro::logic
