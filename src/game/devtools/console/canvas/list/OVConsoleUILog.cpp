#include "game/devtools/console/canvas/list/OVConsoleUILog.h"

namespace lumaro {

void OVConsoleUILog::OnCreated() {
  const int ringLength = Logger::Ring()->CircularLogLength();
  logs.reserve(ringLength);
  SetAutoScrolling(true);
  logUI->listSizeChanged.Add(this, &OVConsoleUILog::LogUISizeChanged);
  logUI->onAutoScrollCancelled.Add(this, &OVConsoleUILog::AutoScrollCancelled);
  logUI->Initialise(*this, autoScrolling, ringLength);
  logItemPrefab->Owner()->SetActive(false);
  if (scrollingOptions) {
    scrollingOptions->onAutoScrollButtonPressed.Add(this, &OVConsoleUILog::EnableAutoScroll);
    scrollingOptions->onScrollToTopButtonPressed.Add(this, &OVConsoleUILog::ScrollToTop);
  }
  GenerateItemPool();
}

void OVConsoleUILog::SetConsoleLogger(std::shared_ptr<OVConsoleLogger> newLogger) {
  if (logger) logger->SetLogResponder(nullptr);
  logger = std::move(newLogger);
  if (logger) logger->SetLogResponder(this);
}

void OVConsoleUILog::OnUpdate() {
  if (logger) logger->FlushQueuedThreadLogs();
}

void OVConsoleUILog::SetActive(bool shouldEnable) {
  if (std::exchange(isActive, shouldEnable) == shouldEnable || !shouldEnable) return;
  DestroyAllPoolItems();
  PrePoolItems();
  PopulateList();
}

// ---- The list of lines

void OVConsoleUILog::RefreshLog(const LogFilter& newFilter) {
  if (newFilter.ShowsTheSameAs(filter)) return;
  filter = newFilter;
  PopulateList();
}

void OVConsoleUILog::PopulateList() {
  logs.clear();
  const std::shared_ptr<LogRing> ring = Logger::Ring();
  const int latest = ring->GetLatestIndex();  // read only once, because other threads may add lines all the time
  for (int index = ring->GetEarliestIndex(); index <= latest; ++index) {
    const std::optional<LogEntry> entry = ring->FindLogLine(index);
    if (entry && filter.ShouldShow(*entry)) logs.push_back({{index}});
  }
  logUI->ClearAndRebuild();
}

void OVConsoleUILog::HandleLogsCleared() {
  if (isActive) PopulateList();
}

// Removes the rows of all lines that are no longer in the log. The removed line may have no row, because of the filter.
// After many new lines, several rows may have to go.
void OVConsoleUILog::HandleLogRemoved(int itemIndex) {
  while (isActive && itemIndex < GetNumListItems() && !logs[itemIndex].log) {
    logs.erase(logs.begin() + itemIndex);
    logUI->ItemRemoved(itemIndex);
  }
}

// Other threads also add lines. So this call can come after that of a newer line, or after PopulateList has already
// read the line.
void OVConsoleUILog::HandleLogAdded(int logIndex, const LogEntry& consoleLog) {
  const LogEntryReference log{logIndex};
  if (!isActive || !log || !filter.ShouldShow(consoleLog)) return;
  const auto place =
      std::ranges::lower_bound(logs, logIndex, {}, [](const ConsoleLogDetails& row) { return row.log.LogIndex; });
  if (place == logs.end()) {
    logs.push_back({log});
    logUI->ItemAddedToEnd();
  } else if (place->log != log) {
    logs.insert(place, {log});
    logUI->ClearAndRebuild();
  }
}

void OVConsoleUILog::HandleLogRepeated(int logIndex) {
  if (!isActive) return;
  for (int i = 0; i < logUI->VisibleItemCount(); ++i) {
    auto* row = As<OVConsoleUILogItem>(logUI->GetVisibleItem(i));
    if (row && row->Log().LogIndex == logIndex) row->LogRepeatsChanged();
  }
}

// ---- Functions for PooledList

iPooledListItem* OVConsoleUILog::GetListItem(int index) {
  const LogEntryReference log = logs.at(index).log;
  const std::optional<LogEntry> entry = log.Find();
  if (!entry) return nullptr;
  OVConsoleUILogItem& row = GetPooledItem();
  row.Setup(log, *entry, GetListItemHeight(index));
  return &row;
}

float OVConsoleUILog::GetListItemHeight(int index) {
  ConsoleLogDetails& row = logs.at(index);
  if (!row.height && logUISize.x > 0) {
    const std::optional<LogEntry> entry = row.log.Find();
    row.height = entry ? logItemPrefab->GetPreferredHeight(*entry, logUISize.x) : 0;
  }
  return row.height.value_or(0);
}

void OVConsoleUILog::LogUISizeChanged(Vec2 size) {
  const bool sameWidth = std::exchange(logUISize, size).x == size.x;
  if (sameWidth) return logUI->SetNeedToUpdateItemsInVisibleWindow();
  for (ConsoleLogDetails& row : logs) row.height.reset();
  logUI->ClearAndRebuild();
}

void OVConsoleUILog::EnableAutoScroll() {
  SetAutoScrolling(true);
  logUI->EnableAutoScrolling();
}

void OVConsoleUILog::SetAutoScrolling(bool value) {
  autoScrolling = value;
  if (!scrollingOptions) return;
  scrollingOptions->Owner()->SetActive(!value);
  const float bottom = value ? 0 : scrollingOptions->GetComponent<RectTransform>()->Rect().height;
  if (logTransform) logTransform->SetOffsetMin({logTransform->OffsetMin().x, bottom});
}

// ---- The pool of rows

void OVConsoleUILog::GenerateItemPool() {
  itemPoolParent = SceneObject::Create("ItemPool", Placement());
  itemPoolParent->AddComponent<RectTransform>();
  PrePoolItems();
}

void OVConsoleUILog::PrePoolItems() {
  for (int i = 0; i < InitialPoolSize; ++i) GenerateItemForPool();
}

void OVConsoleUILog::GenerateItemForPool() {
  OVConsoleUILogItem* row = Instantiate(*logItemPrefab, itemPoolParent->Transform());  // inactive, like the template
  row->OnItemRecycled.Add(this, &OVConsoleUILog::LogItemRecycled);
  row->OnItemClicked.Add(this, &OVConsoleUILog::LogItemClicked);
  itemPool.emplace_back(row);
}

OVConsoleUILogItem& OVConsoleUILog::GetPooledItem() {
  if (itemPool.empty()) GenerateItemForPool();
  OVConsoleUILogItem& row = *itemPool.back();
  itemPool.pop_back();
  row.Owner()->SetActive(true);
  return row;
}

void OVConsoleUILog::LogItemRecycled(OVConsoleUILogItem* row) {
  row->Owner()->SetActive(false);
  row->Placement()->SetParent(itemPoolParent->Transform(), /*keepWorldPlacement=*/false);
  itemPool.emplace_back(row);
}

void OVConsoleUILog::DestroyAllPoolItems() {
  logUI->ReturnAllListItemsToPool();
  for (const Ref<OVConsoleUILogItem>& row : std::exchange(itemPool, {})) Destroy(row->Owner());
}

}  // namespace lumaro
