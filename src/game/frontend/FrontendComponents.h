#pragma once

namespace lumaro {

void RegisterFrontendComponents();  // makes the screens of the menus known to templates

}  // namespace lumaro
