#pragma once
#include "model/payment.model.h"

namespace lumaro::logic {

// What a player usually pays for a purchase, in whole dollars. Of two prices that are as usual, the higher. 0 without
// purchases.
int MostUsualPrice(const List<payment::model::PurchasedProductTO>& purchases);

}  // namespace lumaro::logic
