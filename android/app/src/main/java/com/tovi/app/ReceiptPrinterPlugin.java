package com.tovi.app;

import android.annotation.SuppressLint;
import android.bluetooth.BluetoothAdapter;
import android.bluetooth.BluetoothClass;
import android.bluetooth.BluetoothDevice;
import android.bluetooth.BluetoothManager;
import android.bluetooth.BluetoothSocket;
import android.util.Base64;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.CapacitorPlugin;
import java.io.IOException;
import java.util.UUID;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;

/**
 * Sends finished receipts to the printer that is paired with the device. The connection stays open: closing it at once
 * would cut off what the printer hasn't taken yet.
 */
@CapacitorPlugin(name = "ReceiptPrinter")
@SuppressLint("MissingPermission") // The app asks for it when it starts. Without it every call here fails.
public class ReceiptPrinterPlugin extends Plugin {

    private static final UUID SERIAL_PORT = UUID.fromString("00001101-0000-1000-8000-00805F9B34FB");

    /** One thread: receipts come out one after the other, and no other plug-in waits for them. */
    private final ExecutorService printing = Executors.newSingleThreadExecutor();
    private BluetoothSocket connection;

    @PluginMethod
    public void print(PluginCall call) {
        printing.execute(() -> {
            try {
                send(Base64.decode(call.getString("data"), Base64.DEFAULT));
                call.resolve();
            } catch (SecurityException notAllowed) {
                call.reject("블루투스 사용 권한이 없습니다. 설정에서 권한을 허용하시기 바랍니다.");
            } catch (IOException | RuntimeException failure) {
                call.reject(failure.getMessage());
            }
        });
    }

    @PluginMethod
    public void disconnect(PluginCall call) {
        printing.execute(() -> {
            close();
            call.resolve();
        });
    }

    private void send(byte[] receipt) throws IOException {
        if (connection != null) {
            try {
                connection.getOutputStream().write(receipt);
                return;
            } catch (IOException switchedOffMeanwhile) {
                close();
            }
        }
        connection = connect();
        connection.getOutputStream().write(receipt);
    }

    private BluetoothSocket connect() throws IOException {
        BluetoothAdapter bluetooth = getContext().getSystemService(BluetoothManager.class).getAdapter();
        if (bluetooth == null || !bluetooth.isEnabled()) throw new IOException("블루투스가 꺼져 있습니다.");

        String failure = "등록된 프린터가 없습니다. 블루투스 설정에서 프린터를 등록하시기 바랍니다.";
        for (BluetoothDevice device : bluetooth.getBondedDevices()) {
            if (!isPrinter(device)) continue;
            BluetoothSocket socket = device.createRfcommSocketToServiceRecord(SERIAL_PORT);
            try {
                socket.connect();
                return socket;
            } catch (IOException notInReach) {
                socket.close();
                failure = "프린터에 연결할 수 없습니다. 프린터의 전원을 확인하시기 바랍니다.";
            }
        }
        throw new IOException(failure);
    }

    private static boolean isPrinter(BluetoothDevice device) {
        BluetoothClass kind = device.getBluetoothClass();
        return kind != null && kind.getMajorDeviceClass() == BluetoothClass.Device.Major.IMAGING;
    }

    private void close() {
        try {
            if (connection != null) connection.close();
        } catch (IOException alreadyGone) {
            // Closed is closed.
        }
        connection = null;
    }
}
