#pragma once
#include "model/payment.model.h"

namespace lumaro::logic {

// Returns the price that the player has paid most often, in whole dollars. If two prices are equally frequent, it
// returns the higher one. Returns 0 if there were no purchases.
int MostUsualPrice(const List<payment::model::PurchasedProductTO>& purchases);

}  // namespace lumaro::logic
