#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

class CurrencyTotalizerElement;
class EventHeaderElement;
class UIButton;

// Base class of dialogs about a running event. It shows the event's header, and closes when the event is over.
class EventDialog : public UIDialog {
 public:
  Task<> ShowOnce();  // enters the dialog, waits until it has closed, and destroys it

  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  void SetEvent(logic::LiveOpsEvent& event);
  template <class TEvent> TEvent& EventAs() const { return *Cast<TEvent>(&*baseEvent); }  // throws without an event
  virtual bool IsOutOfTime() const;
  bool HasEvent() const { return bool(baseEvent); }
  void ShowCloseButtons(bool shown);

 private:
  Ref<EventHeaderElement> header;  // can be null
  std::vector<Ref<UIButton>> closeButtons;
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;  // registered at CurrencyHUD while the dialog is open
  Ref<logic::LiveOpsEvent> baseEvent;

 public:
  using Authored = Fields<UIDialog, &EventDialog::header, &EventDialog::closeButtons, &EventDialog::currencyTotalizers>;
};

}  // namespace lumaro
