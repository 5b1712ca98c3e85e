#pragma once

namespace lumaro {

void RegisterFieldComponents();  // makes the components of this folder known to templates

}  // namespace lumaro
