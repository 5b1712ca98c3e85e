#pragma once
#include "game/services/notifications/LocalStorageNotificationTracking.h"

namespace lumaro {

// The latest notifications of a topic, the oldest first. It recognises a notification that arrives twice, as long as it
// still contains it.
class TopicHistory {
 public:
  TopicHistory(Ref<LocalStorageNotificationTracking> tracking, int maxSize)
      : MaxSize(std::max(maxSize, 0)), tracking(std::move(tracking)) {
    if (MaxSize == 0) Logger::WarnCh(kNotificationsChannel, "No history stored for topic - dedup will not work");
  }
  int MaxSize;

  bool Add(const Ptr<Notification>& notification) {  // returns false if it is in the list already
    if (std::ranges::any_of(inbound, [&](const auto& kept) { return kept->id == notification->id; })) return false;
    inbound.push_back(notification);
    SortByOldest(inbound);
    if (std::ssize(inbound) > MaxSize) inbound.erase(inbound.begin(), inbound.end() - MaxSize);
    return true;
  }

  const lumaro::Notifications& Notifications() const { return inbound; }
  template <class T>
  std::vector<Ptr<T>> OfType() const {
    std::vector<Ptr<T>> found;
    for (const Ptr<Notification>& kept : inbound)
      if (T* wanted = As<T>(kept)) found.push_back(wanted);
    return found;
  }
  template <class T>
  Ptr<T> Pop() {  // removes the oldest of its kind; null if there is none
    const std::vector<Ptr<T>> found = OfType<T>();
    if (found.empty()) return nullptr;
    std::erase(inbound, Ptr<Notification>(found.front()));
    return found.front();
  }

  bool IsSeen(const Notification& notification) const { return tracking->IsSeen(notification); }
  void MarkSeen(const Notification& notification) { tracking->MarkSeen(notification); }

 private:
  const Ref<LocalStorageNotificationTracking> tracking;
  lumaro::Notifications inbound;
};

}  // namespace lumaro
