#pragma once

namespace lumaro {

void BindBuying(DiContainer& session);  // a song sells gems too
void BindShop(DiContainer& frontend);
void RegisterShopComponents();

}  // namespace lumaro
