// Requests between parts that don't know each other's classes: each has a number and the types of what
// travels with it. A call whose arguments don't fit doesn't compile, nor does an answer to others than those.
//
//     inline constexpr Request<void, int /*npc*/, std::string /*text*/> kModeEnterText{165};
//     Ask(kModeEnterText, npcId, text);                          // who asks (shell/mode_mgr.h)
//     void EnterText(CGameMode&, int npc, const std::string& text);  // who answers
//     On<kModeEnterText, EnterText>                              // ties them, as a row of the mode's table
#pragma once

#include <algorithm>
#include <any>
#include <functional>
#include <span>
#include <tuple>
#include <type_traits>
#include <utility>

template <typename Result, typename... Args>
struct Request {
    int number;
};

// One asking on its way. It owns what it carries.
class RequestCall {
public:
    template <typename Result, typename... Args>
    explicit RequestCall(Request<Result, Args...> request, std::type_identity_t<Args>... args)
        : m_number(request.number), m_args(std::tuple<Args...>(std::move(args)...)) {}

    int Number() const { return m_number; }
    template <typename Result, typename... Args>
    bool Is(Request<Result, Args...> request) const {
        return request.number == m_number;
    }
    const std::any& Args() const { return m_args; }
    // The arguments as a tuple. The request is the one that was asked.
    template <typename Result, typename... Args>
    const std::tuple<Args...>& ArgsOf(Request<Result, Args...>) const {
        return std::any_cast<const std::tuple<Args...>&>(m_args);
    }
    // Lets the function answer if it is this request that was asked.
    template <typename Result, typename... Args, typename Function>
    bool Answer(Request<Result, Args...> request, Function&& function) {
        if (!Is(request)) return false;
        if constexpr (std::is_void_v<Result>)
            std::apply(function, ArgsOf(request));
        else
            m_result = Result(std::apply(function, ArgsOf(request)));
        return true;
    }
    // The same with a member function: `call.Answer(kNpcSays, this, &UISayDialogWnd::Say)`.
    template <typename Result, typename... Args, typename Object, typename Member>
    bool Answer(Request<Result, Args...> request, Object* object, Member member) {
        return Answer(request, std::bind_front(member, object));
    }
    // What was answered; the type's zero when nobody did.
    template <typename Result, typename... Args>
    Result ResultOf(Request<Result, Args...>) const {
        if constexpr (!std::is_void_v<Result>) {
            const auto* result = std::any_cast<Result>(&m_result);
            return result == nullptr ? Result{} : *result;
        }
    }

private:
    int m_number;
    std::any m_args, m_result;
};

// One of the requests that a mode answers.
template <typename Mode>
struct RequestRow {
    int number;
    void (*answer)(Mode&, RequestCall&);
};

template <auto request, auto function>
struct RequestBinding {
    template <typename Mode>
    constexpr operator RequestRow<Mode>() const {
        return {request.number, [](Mode& mode, RequestCall& call) {
                    call.Answer(request, [&mode](const auto&... args) {
                        return std::invoke(function, mode, args...);
                    });
                }};
    }
};
// `On<kModeEnterText, EnterText>`: the function takes the mode first, or is the mode's own.
template <auto request, auto function>
inline constexpr RequestBinding<request, function> On;

// False: no row has it.
template <typename Mode>
bool AnswerFromTable(std::span<const RequestRow<Mode>> rows, Mode& mode, RequestCall& call) {
    const auto row = std::ranges::find(rows, call.Number(), &RequestRow<Mode>::number);
    if (row == rows.end()) return false;
    row->answer(mode, call);
    return true;
}
