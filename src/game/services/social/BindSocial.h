#pragma once

namespace lumaro {

void BindSocialServices(DiContainer& session);

}  // namespace lumaro
