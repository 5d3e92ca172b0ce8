#pragma once

#include "engine/reflection/Records.h"

#include <string>
#include <string_view>

namespace town {

/// What the remote answers to one line.
class Reply {
public:
    template <class T>
    Reply& Add(std::string_view key, const T& value)
    {
        return Add(key, engine::ValueOf(value));
    }
    Reply& Add(std::string_view key, const engine::Value& value)
    {
        std::string json;
        engine::WriteValue(json, value, engine::EnumsAs::Names);
        return AddJson(key, json);
    }
    Reply& AddJson(std::string_view key, std::string_view json)
    {
        members += ',';
        engine::WriteText(members, key);
        members += ':';
        members += json;
        return *this;
    }
    /// In place of all that was added.
    void Fail(std::string why) { error = std::move(why); }

    std::string Text() const
    {
        if (error.empty())
            return "{\"ok\":true" + members + "}";
        std::string text = "{\"ok\":false,\"error\":";
        engine::WriteText(text, error);
        return text + "}";
    }

private:
    std::string members;
    std::string error;
};

} // namespace town
