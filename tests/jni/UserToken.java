package com.tencent.ysdk.module.user;

public class UserToken {
    public int type;
    public String value;
    public long expiration;

    @Override
    public String toString() { return type + ":" + value + ":" + expiration; }
}
