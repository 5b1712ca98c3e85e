#pragma once

namespace lumaro {

void BindSessionAds(DiContainer& session);

}  // namespace lumaro
