#pragma once
#include "data/ProtoInput.h"
#include "logic/testing/SmallGame.h"
#include "logic/testing/integration/RemoteTestRecords.h"
#include "logic/testing/integration/VexorLocalIntegration.h"

namespace lumaro::logic {

// The small test game for the integration tests. Its state is the profile.
class SmallGameUnderTest final : public Object, public IVexorLocalIntegrationTest, public IVexorRemoteIntegrationTest {
 public:
  Ref<VexorContext> CreateContext() override { return CreateContext(profile, SystemClock::Read()); }
  Ref<VexorContext> CreateContext(Ptr<DrovikItem> gameState, DateTime time) override {
    game->clock->Add(time - game->clock->Now());
    return game->NewContext(Cast<MyProfileTO>(gameState));
  }
  Ptr<DrovikItem> GetClientGameState() override { return profile; }
  void SetGameState(Ptr<DrovikItem> gameState) override { profile = Cast<MyProfileTO>(gameState); }
  Ptr<DrovikItem> CreateServerResponseGameState(VexorContext& serverContext) override {
    return &serverContext.BaseProfileTO();
  }
  Ptr<DrovikItem> DecodeGameState(const Bytes& bytes) override { return FromBytes<MyProfileTO>(bytes, game->root); }

  Ref<SmallGame> game = New<SmallGame>(New<FixedClock>(DateTime()));
  Ptr<MyProfileTO> profile = New<MyProfileTO>(game->root);
};

}  // namespace lumaro::logic
