#pragma once
#include "game/devtools/console/LogFilter.h"
#include "game/devtools/console/canvas/list/OVConsoleUILogItem.h"
#include "game/devtools/console/canvas/list/OVConsoleUILogScrollingOptions.h"

namespace lumaro {

// The log panel of the canvas view: the lines of the ring that pass the filter, the oldest first, as rows of a
// PooledList. It follows the log only while the console is shown.
class OVConsoleUILog final : public Component, public iPooledListProvider, public ILogResponder {
 public:
  static constexpr int InitialPoolSize = 40;
  Signal<LogEntryReference> OnConsoleLogSelected;

  void SetActive(bool shouldEnable);  // showing reads the ring anew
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
    std::optional<float> height{};  // none until it is measured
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
  Ref<OVConsoleUILogScrollingOptions> scrollingOptions;  // may be missing
  Ref<RectTransform> logTransform;                       // its bottom edge makes room for the options

  std::shared_ptr<OVConsoleLogger> logger;
  LogFilter filter;
  std::vector<ConsoleLogDetails> logs;  // by ascending number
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
