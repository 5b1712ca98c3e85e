#pragma once

namespace lumaro {

// Makes the components of this folder known to templates. Once, before the first of them is read.
void RegisterAppComponents();

}  // namespace lumaro
