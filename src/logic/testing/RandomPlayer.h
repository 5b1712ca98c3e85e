#pragma once
#include "logic/shop/ShopSubSystems.h"
#include "logic/testing/Nonsense.h"
#include "logic/testing/SmallGame.h"
#include "model/vantor.commands/boxes.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.commands/song.fwd.h"

namespace lumaro::logic {

// Sends the commands of a player in random order, and sometimes commands that no phone would send.
class RandomPlayer {
 public:
  RandomPlayer(SmallGame& game, DiContainer& rules, std::mt19937& random) : game(game), rules(rules), random(random) {}

  // `lastUid` is the newest transaction or step that the player may have seen.
  Ptr<VexorCmdAudit> Next(int lastUid) {
    switch (random() % 14) {
      case 10:
      case 11: return Anything();
      case 12: return Buy();
      case 0: return Continue(game, Between(-1, 2), Between(-1, 4));
      case 1: return Intro(game, std::uint32_t(Between(0, 3)));
      case 2:
      case 3: {
        auto start = Start(game, std::uint32_t(Between(0, 2)), random() % 8 ? "play" : "");
        if (random() % 2)
          Cast<commands::RhythmGameStarted_VexorAudit>(start.get())->associatedLiveOpsEvent_id =
              std::uint32_t(Between(1, 3));
        return start;
      }
      case 4:
      case 5: {
        auto end = End(game, std::uint32_t(Between(0, 2)),
                       random() % 5 ? std::optional(Between(0, 1000)) : std::nullopt, Between(0, 90));
        Cast<commands::RhythmGameEnded_VexorAudit>(end.get())->eventPoints = Between(0, 20);
        return end;
      }
      case 6: {
        auto seen = New<commands::MarkTransactionSeen_VexorAudit>(game.root);
        seen->uid = lastUid - Between(0, 7);
        return seen;
      }
      case 7: {
        auto seen = New<commands::MarkTransactionStepSeen_VexorAudit>(game.root);
        for (int n = Between(0, 3); n > 0; --n) seen->uids.push_back(lastUid - Between(0, 7));
        return seen;
      }
      case 8: return OnSlot<commands::StartCountdownOnCampaignGachaBox_VexorAudit>();
      default: {
        int what = Between(0, 2);
        if (what == 0) return OnSlot<commands::OpenCampaignGachaBox_VexorAudit>();
        if (what == 1) return OnSlot<commands::SkipOpeningOfCampaignGachaBox_VexorAudit>();
        return OnSlot<commands::PayToForceOpenCampaignGachaBox_VexorAudit>();
      }
    }
  }
  Ptr<VexorRpcRequest> NextRequest() {
    return AnyOf<VexorRpcRequest>([&](auto* kind) {
      return game.GetCommandsRegistry().GetRpcCommand(kind) != nullptr;
    });
  }

 private:
  Ptr<VexorCmdAudit> Buy() {
    auto offers = rules.Resolve<ShopSubSystems>()->GetShopItems();
    if (offers.empty() || random() % 4 == 0) {
      auto buy = New<commands::BuyShopItem_VexorAudit>(game.root);
      buy->ToBuy_id = std::uint32_t(Between(0, 3));
      return buy;
    }
    auto buy = New<commands::MakeGameCurrencyPurchase_VexorAudit>(game.root);
    buy->purchaseData = offers[random() % offers.size()]->PurchaseDataWrapper().GameCurrencyPurchaseData;
    return buy;
  }
  Ptr<VexorCmdAudit> Anything() {
    return AnyOf<VexorCmdAudit>([&](auto* kind) {
      return game.GetCommandsRegistry().GetAuditCommand(kind) != nullptr;
    });
  }
  template <class TBase> Ptr<TBase> AnyOf(auto isKnown) {
    auto kinds = TBase::info.family->subTypes;
    const TypeInfo* kind = nullptr;
    while (!kind || !isKnown(kind)) kind = kinds[random() % kinds.size()];
    return Cast<TBase>(Nonsense(game.root, random).Make(*kind).get());
  }
  template <class TAudit> Ptr<VexorCmdAudit> OnSlot() {
    auto audit = New<TAudit>(game.root);
    audit->slotTemplate_id = std::uint32_t(Between(0, 2));
    return audit;
  }
  int Between(int least, int most) { return least + int(random() % unsigned(most - least + 1)); }

  SmallGame& game;
  DiContainer& rules;
  std::mt19937& random;
};

}  // namespace lumaro::logic
