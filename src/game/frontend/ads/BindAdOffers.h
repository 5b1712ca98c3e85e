#pragma once

namespace lumaro {

void BindAdOffers(DiContainer& frontend);
void RegisterAdOfferComponents();

}  // namespace lumaro
