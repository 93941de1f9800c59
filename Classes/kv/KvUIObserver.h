#pragma once

#include "kv/KvUIComp.h"

/// Draws nothing: hands numbered events from any sender to one screen, which reads `mEventId` in its handler.
class KvUIObserver : public KvUIComp
{
public:
    template <class T, class C> void setDelegateCallFunc(T* target, void (C::*handler)(Object*))
    {
        mCallFunc = Callback<Object*>(target, handler);
    }
    Object* getObserveTarget() const { return mCallFunc.target(); }

    void delagateEvent(int eventId, Object* = nullptr) override
    {
        mEventId = eventId;
        mCallFunc(this);
        mEventId = 0;
    }

    /// 0 outside a delivery.
    int mEventId = 0;

protected:
    void onSetNode() override
    {
        mEventId = 0;
        mCallFunc = nullptr;
    }

private:
    Callback<Object*> mCallFunc;
};
