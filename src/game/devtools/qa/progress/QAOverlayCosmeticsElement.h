#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

class QAOverlayCosmeticsItemElement;

// Contains a QAOverlayCosmeticsItemElement for each kind of cosmetic item.
class QAOverlayCosmeticsElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
