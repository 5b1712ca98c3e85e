#pragma once

namespace lumaro {

void BindSessionWidgets(DiContainer& session);  // toasts, flying currencies, and what other widgets need

}  // namespace lumaro
