#pragma once

namespace lumaro {

void BindPayments(DiContainer& session);

}  // namespace lumaro
