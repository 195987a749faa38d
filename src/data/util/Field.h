#pragma once

#include <utility>

// Declares a member with its getter and setter: FIELD(int, Price, 0) gives getPrice and setPrice. Members
// declared after the macro are private.
#define FIELD(Type, Name, ...)                                                \
public:                                                                       \
    virtual Type get##Name() const { return field##Name##_; }                 \
    virtual void set##Name(Type value) { field##Name##_ = std::move(value); } \
                                                                              \
private:                                                                      \
    Type field##Name##_ { __VA_ARGS__ }

// Like FIELD, for a number that is masked in memory (data/util/Masked.h).
#define MASKED_FIELD(Name)                                        \
public:                                                           \
    virtual int get##Name() const { return field##Name##_; }      \
    virtual void set##Name(int value) { field##Name##_ = value; } \
                                                                  \
private:                                                          \
    Masked field##Name##_
