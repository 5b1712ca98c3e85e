#pragma once

namespace lumaro {

void RegisterUiComponents();  // makes the components of this folder known to templates

}  // namespace lumaro
