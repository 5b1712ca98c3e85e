#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// A button that selects a view of a list. The selected one is light with dark text.
class FilterChip final : public Toggle {
 public:
  void OnEnabled() override;

 private:
  void Show(bool on);
};

}  // namespace lumaro
