#pragma once
#include "core/logging/LogEntryReference.h"
#include "game/devtools/console/canvas/list/PooledList.h"

namespace lumaro {

// One row in the log of the canvas view. The row has the colour of the line's level, and can be tapped.
class OVConsoleUILogItem final : public Component, public iPooledListItem {
 public:
  using Needs = RectTransform;
  static constexpr int MaxLogLen = 16300;  // UTF-16 units
  Signal<OVConsoleUILogItem*> OnItemRecycled, OnItemClicked;

  void Setup(LogEntryReference log, const LogEntry& entry, float height);
  LogEntryReference Log() const { return consoleLog; }
  void LogRepeatsChanged();  // updates the text but not the height
  // Changes the text of this row, so call it only on the template.
  float GetPreferredHeight(const LogEntry& entry, float widthOfAvailableSpace);
  static std::string GetLogString(const LogEntry& entry, bool includeRepeats);

  RectTransform& GetRectTransform() override { return *GetComponent<RectTransform>(); }
  void DiscardObject() override { OnItemRecycled.Dispatch(this); }
  void OnCreated() override;

 private:
  void ShowText(const LogEntry& entry, bool includeRepeats);
  void LogItemClicked() { OnItemClicked.Dispatch(this); }

  Ref<Label> textField;
  Ref<VerticalLayoutGroup> layoutGroup;  // the padding around the text
  Ref<Button> clickButton;
  LogEntryReference consoleLog;

 public:
  using Authored = Fields<Component, &OVConsoleUILogItem::textField, &OVConsoleUILogItem::layoutGroup,
                          &OVConsoleUILogItem::clickButton>;
};

}  // namespace lumaro
