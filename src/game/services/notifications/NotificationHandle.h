#pragma once
#include "model/common.notification.model.h"

namespace lumaro {

// Handles one notification from the server. It may then stay as an entry of the feed.
class INotificationHandle : public Object {
 public:
  // isLive is false for a notification from the topic's history, which happened before this session.
  virtual void OnAdded(const Ptr<common::notification::model::Notification>& notification, bool isLive) = 0;
  virtual int GetNumUnseenItems() const { return 0; }
};

template <class TNotificationTO>
class BaseNotificationHandle : public INotificationHandle {
 public:
  void OnAdded(const Ptr<common::notification::model::Notification>& notification, bool isLive) final {
    notificationTO = As<TNotificationTO>(notification.get());
    if (!notificationTO)
      throw Error(Concat("Expecting notification TO type: ", TNotificationTO::info.name, " but received ",
                         notification ? notification->Type().name : "null."));
    OnAdded();
    if (isLive) OnAddedLive();
    else OnAddedHistoric();
  }
  TNotificationTO& NotificationTO() const { return *notificationTO; }
  DateTime TimeStamp() const { return notificationTO->timestamp(); }

 protected:
  virtual void OnAdded() {}
  virtual void OnAddedLive() {}
  virtual void OnAddedHistoric() {}

 private:
  Ptr<TNotificationTO> notificationTO;
};

}  // namespace lumaro
