#pragma once

namespace lumaro {

void RegisterShapeComponents();  // makes the components of this folder known to templates

}  // namespace lumaro
