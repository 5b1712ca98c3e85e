#pragma once
#include "BatchService.h"
#include "core/time/Clock.h"
#include "model/common.notification.commands.fwd.h"
#include "model/common.notification.model.h"

namespace lumaro::server {

namespace notifying = common::notification::commands;

// The notification service. It keeps the history of each topic in memory, and sends new notifications to the topic's
// subscribers. Only the player can use the player's own topic, and only the server can publish on a room's topic.
// It stores each player's push tokens and channel settings. Push notifications for phones are accepted, but not sent.
class Topics final : public BatchService {
 public:
  using Notification = common::notification::model::Notification;
  using Push = std::function<void(int connection, Bytes payload)>;
  Topics(Sessions& sessions, Ref<IClock> clock, Push push);

  static std::string TopicOf(const std::string& clide) { return kOwnTopic + clide; }
  static std::string TopicOfRoom(const std::string& roomId) { return kRoomTopic + roomId; }
  // Sets the time, and the id if it is missing.
  void Publish(const std::string& topicId, const Ptr<Notification>& notification);
  // Only if the batch succeeds.
  void PublishAfter(Batch& batch, const std::string& topicId, Ptr<Notification> notification);

 private:
  static constexpr const char* kOwnTopic = "playerfriends_";
  static constexpr const char* kRoomTopic = "showdown-";
  using Frames = List<common::notification::model::NotificationFrame>;
  Frames Between(const std::string& topicId, DateTime from, DateTime until, std::size_t most) const;
  static void CheckAccess(const std::string& topicId, const Batch& batch);

  Ptr<notifying::SubscribeResp> Subscribe(const notifying::SubscribeReq& request, Batch& batch);
  void Unsubscribe(const notifying::Unsubscribe& request, Batch& batch);
  Ptr<notifying::PollResp> Poll(const notifying::PollReq& request, Batch& batch);
  void Send(const notifying::SendNotification& request, Batch& batch);
  void RegisterToken(const notifying::RegisterPlatformToken& request, Batch& batch);
  void SetPrefs(const notifying::SetPlatformNotificationPreferences& request, Batch& batch);
  Ptr<ProtoItem> GetPrefs(const notifying::GetPlatformNotificationPreferencesReq& request, Batch& batch);
  template <class Request> void Accept(const Request&, Batch&) {}

  Sessions& sessions;
  const Ref<IClock> clock;
  const Push push;
  std::map<std::string, Frames> histories;
};

}  // namespace lumaro::server
