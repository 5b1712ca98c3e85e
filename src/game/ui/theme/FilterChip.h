#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// One of several views of a list. The chosen one is light with dark letters.
class FilterChip final : public Toggle {
 public:
  void OnEnabled() override;

 private:
  void Show(bool on);
};

}  // namespace lumaro
