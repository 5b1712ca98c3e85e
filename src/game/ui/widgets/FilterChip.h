#pragma once
#include "engine/ui/Toggle.h"

namespace lumaro {

// A button that selects a view of a list. The selected one is light with dark text.
class FilterChip final : public Toggle {
 public:
  void OnEnabled() override;
  static void ShowSelected(const Component& chip, bool selected);  // also for a chip that is another kind of button

 private:
  void Show(bool on) { ShowSelected(*this, on); }
};

}  // namespace lumaro
