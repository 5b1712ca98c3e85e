#pragma once

namespace lumaro {

void RegisterImageComponents();

}  // namespace lumaro
