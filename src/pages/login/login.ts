import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';

@Component({ selector: 'tovi-login', imports: [IonContent], template: `<ion-content>로그인</ion-content>` })
export class Login {}
