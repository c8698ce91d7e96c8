/*
 * Translates the number that a server gives for ending a connection into a text and a code name.
 * The rows are constants, so the returned reference stays valid for the whole run.
 */
#include "shell/disconnect_reason.h"

#include "shell/packet_values.h"

namespace {

// clang-format off
constexpr DisconnectReason kReasons[] = {
    {0,                    kTextDisconnected,           "BAN_UNFAIR"},
    {1,                    kTextServerShutDown,         "BAN_SERVER_SHUTDOWN"},
    {kLoggedInAgain,       kTextLoggedInElsewhere,      "BAN_ANOTHER_LOGIN"},
    {3,                    kTextSpeedHackDetected,      "BAN_DETECTED_SPEEDHACK"},
    {4,                    kTextTooManyComputers,       "BAN_PC_OVERFLOW"},
    {5,                    kTextUnderAge,               "BAN_UNDER_AGE"},
    {9,                    kTextTooManyConnections,     "BAN_IP_OVERFLOW"},
    {10,                   kTextPaidTimeOver,           "BAN_PAY_OUT"},
    {kThrownOutByOperator, kTextDisconnectedByOperator, "BAN_OP_FORCE"},
    {110,                  kTextDisconnectedFromServer, "매치되는 에러코드 없음."},
};
// clang-format on
constexpr DisconnectReason kOtherReason = {-1, kTextDisconnected, "매치되는 에러코드 없음."};

}  // namespace

const DisconnectReason& FindDisconnectReason(int reason) {
    for (const DisconnectReason& row : kReasons) {
        // Reason 10, for example, gives the row with "BAN_PAY_OUT".
        if (row.reason == reason) return row;
    }
    // The row's `reason` is -1 here, not the number that was asked for, so a caller who wants to
    // show the number must keep it.
    return kOtherReason;
}
