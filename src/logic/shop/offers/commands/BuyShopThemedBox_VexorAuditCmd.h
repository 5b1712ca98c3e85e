/*
 * Declares the command that buys a themed box, with the shop system to tell what is on offer and
 * SongBoxSale to carry out the sale.
 */
#pragma once
#include "logic/platform/Commands.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "model/vantor.commands/shop.h"

namespace lumaro::logic {

class SongBoxSale;

class BuyShopThemedBox_VexorAuditCmd final : public AuditCommand<commands::BuyShopThemedBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::BuyShopThemedBox_VexorAudit& audit) override;

 private:
  Inject<SongBoxSale> sale;
  Inject<ThemedBoxesShopSystem> boxes;
};

}  // namespace lumaro::logic
