#pragma once
#include "game/devtools/console/LogFilter.h"
#include "game/devtools/console/canvas/list/OVConsoleUILogItem.h"
#include "game/devtools/console/canvas/list/OVConsoleUILogScrollingOptions.h"

namespace lumaro {

// The log panel of the canvas view. It shows the log lines that pass the filter as rows of a PooledList, oldest first.
// It only listens to the log while the console is shown.
class OVConsoleUILog final : public Component, public iPooledListProvider, public ILogResponder {
 public:
  static constexpr int InitialPoolSize = 40;
  Signal<LogEntryReference> OnConsoleLogSelected;

  void SetActive(bool shouldEnable);  // true reads the whole log again
  void RefreshLog(const LogFilter& newFilter);
  bool AutoScrolling() const { return autoScrolling; }
  void EnableAutoScroll();
  void ScrollToTop() { logUI->ScrollToTop(); }

  int GetNumListItems() override { return static_cast<int>(logs.size()); }
  iPooledListItem* GetListItem(int index) override;
  float GetListItemHeight(int index) override;

  void HandleLogsCleared() override;
  void HandleLogRemoved(int itemIndex) override;
  void HandleLogAdded(int logIndex, const LogEntry& consoleLog) override;
  void HandleLogRepeated(int logIndex) override;

  void OnCreated() override;
  void OnEnabled() override { SetConsoleLogger(OVConsoleLogger::Instance()); }
  void OnDisabled() override { SetConsoleLogger(nullptr); }
  void OnUpdate() override;

 private:
  struct ConsoleLogDetails {
    LogEntryReference log;
    std::optional<float> height{};  // nullopt until it was measured
  };
  void SetConsoleLogger(std::shared_ptr<OVConsoleLogger> newLogger);
  void PopulateList();
  void LogUISizeChanged(Vec2 size);
  void SetAutoScrolling(bool value);
  void AutoScrollCancelled() { SetAutoScrolling(false); }

  void GenerateItemPool();
  void PrePoolItems();
  void GenerateItemForPool();
  OVConsoleUILogItem& GetPooledItem();
  void DestroyAllPoolItems();
  void LogItemRecycled(OVConsoleUILogItem* row);
  void LogItemClicked(OVConsoleUILogItem* row) { OnConsoleLogSelected.Dispatch(row->Log()); }

  Ref<PooledList> logUI;
  Ref<OVConsoleUILogItem> logItemPrefab;
  Ref<OVConsoleUILogScrollingOptions> scrollingOptions;  // optional
  // Its bottom edge moves up when the scrolling options are shown.
  Ref<RectTransform> logTransform;

  std::shared_ptr<OVConsoleLogger> logger;
  LogFilter filter;
  std::vector<ConsoleLogDetails> logs;  // sorted by their numbers
  Vec2 logUISize;
  std::vector<Ref<OVConsoleUILogItem>> itemPool;
  Ref<SceneObject> itemPoolParent;
  bool autoScrolling = true;
  bool isActive = false;

 public:
  using Authored = Fields<Component, &OVConsoleUILog::logUI, &OVConsoleUILog::logItemPrefab,
                          &OVConsoleUILog::scrollingOptions, &OVConsoleUILog::logTransform>;
};

}  // namespace lumaro
