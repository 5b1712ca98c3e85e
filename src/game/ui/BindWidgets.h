#pragma once

namespace lumaro {

void BindSessionWidgets(DiContainer& session);  // what prices, toasts and flying currencies need

}  // namespace lumaro
