#pragma once
#include "game/services/notifications/NotificationTopic.h"
#include "model/common.notification.model.h"

namespace lumaro {

// Handles one notification from the server. It may then stay as an entry of the feed.
class INotificationHandle : public Object {
 public:
  // A notification from the topic's history is historic only if it happened before this session.
  virtual void OnAdded(const Ptr<Notification>& notification, NotificationTopic& topic, NotificationPeriod period) = 0;
  virtual int GetNumUnseenItems() const { return 0; }
};

template <class TNotificationTO>
class BaseNotificationHandle : public INotificationHandle {
 public:
  void OnAdded(const Ptr<Notification>& notification, NotificationTopic& topic, NotificationPeriod period) final {
    notificationTO = As<TNotificationTO>(notification.get());
    if (!notificationTO)
      throw Error(Concat("Expecting notification TO type: ", TNotificationTO::info.name, " but received ",
                         notification ? notification->Type().name : "null."));
    receivedTopic = &topic;
    receivedPeriod = period;
    OnAdded();
    if (period == NotificationPeriod::Live) OnAddedLive();
    else OnAddedHistoric();
  }
  TNotificationTO& NotificationTO() const { return *notificationTO; }
  const Ref<NotificationTopic>& Topic() const { return receivedTopic; }
  NotificationPeriod Period() const { return receivedPeriod; }
  DateTime TimeStamp() const { return notificationTO->timestamp(); }

 protected:
  virtual void OnAdded() {}
  virtual void OnAddedLive() {}
  virtual void OnAddedHistoric() {}

 private:
  Ptr<TNotificationTO> notificationTO;
  Ref<NotificationTopic> receivedTopic;
  NotificationPeriod receivedPeriod = NotificationPeriod::Live;
};

}  // namespace lumaro
