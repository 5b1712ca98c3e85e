#pragma once
#include "logic/platform/Commands.h"
#include "logic/promos/Promos.h"
#include "model/vantor.commands/shop.h"

namespace lumaro::logic {

class IRewardSystem;

class ClaimReactivationBundle_VexorAuditCmd final : public AuditCommand<commands::ClaimReactivationBundle_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimReactivationBundle_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<ReactivationBundleSystem> bundles;
};

class ClaimFreeSongChoicePromo_VexorAuditCmd final
    : public AuditCommand<commands::ClaimFreeSongChoicePromo_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimFreeSongChoicePromo_VexorAudit& audit) override;

 private:
  Inject<IRewardSystem> rewardSystem;
  Inject<UserFreeSongChoicePromos> promos;
};

class SetPromoInterstitialSeen_VexorAuditCmd final
    : public AuditCommand<commands::SetPromoInterstitialSeen_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetPromoInterstitialSeen_VexorAudit& audit) override {
    promos->Cmd_SetPromoInterstitialSeen(audit.PromoInterstitial());
    return VexorResult::CreateSuccess();
  }

 private:
  Inject<PromoInterstitialSystem> promos;
};

}  // namespace lumaro::logic
