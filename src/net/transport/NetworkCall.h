#pragma once
#include "net/transport/Frames.h"

namespace lumaro::net {

class QVNetwork;

enum class NetworkCallStatus { Queued, Sent, Received, Cancelled };
enum class NetworkCallCancelledReason {
  Unknown,
  DisconnectedBeforeSent,
  DisconnectedBeforeReceivedReply,
  DisconnectedBeforeProcessedReply,
  ApplicationRequestedCancellation
};

// Receives the result of a call. One of the two callbacks is called, once.
struct NetworkResponseListener {
  Callback<const NetworkResponse&> OnNetworkResponse{};
  Callback<NetworkCallCancelledReason> OnCancelled{};
};

// One message to the gateway and its answer. The transport updates its status. The sender can read the status and
// cancel the call.
class NetworkCall final : public Object {
 public:
  NetworkCall(NetworkRequest message, NetworkResponseListener listener, Weak<QVNetwork> network,
              DateTime retryExpiryTime);
  static Ref<NetworkCall> Mocked();  // for a session without a server: the call counts as answered

  NetworkCallStatus Status() const { return status; }
  NetworkCallCancelledReason CancelledReason() const { return cancelledReason; }
  TimeSpan RTT() const { return receiveTime - sendTime; }
  const std::string& GetTokenName() const { return message.header->tokenid; }
  // If the call was sent already, its answer will be ignored.
  void Cancel(NetworkCallCancelledReason reason = NetworkCallCancelledReason::ApplicationRequestedCancellation);

 private:
  friend class QVNetwork;
  const std::string& Service() const { return message.header->service; }
  Bytes PrepareToSend(DateTime now, TimeSpan timeout, bool useCompression);
  void ProcessResponse(const NetworkResponse& response, DateTime now);

  NetworkRequest message;
  NetworkResponseListener responseListener;
  Weak<QVNetwork> network;
  NetworkCallStatus status = NetworkCallStatus::Queued;
  NetworkCallCancelledReason cancelledReason = NetworkCallCancelledReason::Unknown;
  DateTime retryExpiryTime;  // not sent after this time
  DateTime expiryTime;       // the answer must arrive before this time
  DateTime sendTime, receiveTime;
};

}  // namespace lumaro::net
